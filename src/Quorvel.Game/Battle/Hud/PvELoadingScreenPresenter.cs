using System.Collections;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>The introduction to a battle against monsters.</summary>
public sealed class PvELoadingScreenPresenter : Component
{
    const string BattleLoadedTrigger = "BattleLoaded";

    [Authored] Animator animator = null!;
    [Authored] AnimatedIconView playerIcon = null!, enemyIcon1 = null!, enemyIcon2 = null!, enemyIcon3 = null!;
    [Authored] AnimatorEventPublisher animatorEventPublisher = null!;
    [Inject] readonly BattleInitModel battleInitModel = null!;

    Routine? battleInitAwaitRoutine;

    public Action? CloseScreenAction { get; set; }

    protected override void OnEnabled()
    {
        playerIcon.LoadAndPlayIllustration("unit_priestess", Animations.AnimatedIconAnimations.Idle);
        enemyIcon1.LoadAndPlayIllustration("monster_bossTamer", Animations.AnimatedIconAnimations.Attack);
        enemyIcon2.LoadAndPlayIllustration("monster_regular", Animations.AnimatedIconAnimations.Idle);
        enemyIcon3.LoadAndPlayIllustration("monster_fast", Animations.AnimatedIconAnimations.Idle);
        animatorEventPublisher.AddStateListener(BattleLoadingScreenPresenter.HiddenState, HideScreen);
        battleInitAwaitRoutine = StartRoutine(WaitForBattle());
    }

    protected override void OnDisabled()
    {
        animatorEventPublisher.RemoveStateListener(HideScreen);
        animator.ResetTrigger(BattleLoadedTrigger);
        StopRoutine(battleInitAwaitRoutine);
        battleInitAwaitRoutine = null;
    }

    IEnumerator WaitForBattle()
    {
        yield return battleInitModel.AwaitBattleLoading();
        animator.SetTrigger(BattleLoadedTrigger);
    }

    void HideScreen() => CloseScreenAction?.Invoke();
}
