using System.Collections;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Covers the battle until all of it is there, and says who fights. When it has gone, the battle begins.</summary>
public sealed class BattleLoadingScreenPresenter : UiPresenter
{
    /// <summary>The animation of either kind of battle ends in it.</summary>
    internal const string HiddenState = "Hidden";

    [Authored] PvELoadingScreenPresenter loadingScreenPvE = null!;
    [Authored] PvPLoadingScreenPresenter loadingScreenPvP = null!;
    BattleInitModel battleInitModel = null!;
    IAudioService? audioService;
    AudioAssetCatalogue? audioAssetCatalogue;

    [Inject]
    internal void Construct(BattleInitModel model, IAudioService? audio, AudioAssetCatalogue? catalogue)
    {
        (battleInitModel, audioService, audioAssetCatalogue) = (model, audio, catalogue);
        loadingScreenPvE.CloseScreenAction = loadingScreenPvP.CloseScreenAction = Close;
    }

    protected override void OnOpening()
    {
        base.OnOpening();
        var isPve = !battleInitModel.HasConfig() || battleInitModel.GetConfig().IsPveBattle;
        loadingScreenPvE.Owner.SetActive(isPve);
        loadingScreenPvP.Owner.SetActive(!isPve);
        audioService?.PlaySoundEffect(audioAssetCatalogue?.Battle_Match_Introduction);
    }

    protected override void OnClosing()
    {
        base.OnClosing();
        battleInitModel.PlayerIntroductionComplete = true;
        loadingScreenPvE.Owner.SetActive(false);
        loadingScreenPvP.Owner.SetActive(false);
    }
}

/// <summary>The abbess against the pests.</summary>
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

/// <summary>The player and his rival. Until the rival is found, others try his place.</summary>
public sealed class PvPLoadingScreenPresenter : Component
{
    const string OpponentFoundTrigger = "OpponentFound";

    static readonly string[] previewHeroes = ["hero_trainer", "unit_archer", "unit_lightningMage"];

    [Authored] Animator animator = null!;
    [Authored] AnimatorEventPublisher animatorEventPublisher = null!;
    [Authored] PlayerIntroductionView playerIntroView = null!, opponentIntroView = null!;

    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly AudioAssetCatalogue audioAssetCatalogue = null!;
    [Inject] readonly IMatchDataProvider matchDataProvider = null!;
    [Inject] readonly BattleInitModel battleInitModel = null!;

    int previewIndex;

    public Action? CloseScreenAction { get; set; }

    protected override void OnEnabled()
    {
        battleInitModel.PlayerIntroductionComplete = false;
        playerIntroView.Owner.SetActive(false);
        messageHubService.Subscribe<BattleMessages.MatchContextCreatedMessage>(_ => IntroducePlayers(), this);
        animatorEventPublisher.AddStateListener(BattleLoadingScreenPresenter.HiddenState, HideScreen);
        // An opponent who lives on the device may be quicker than this screen.
        if (battleInitModel.IsMatchContextCreated)
            IntroducePlayers();
        else
            ShowNextPreviewHero();
    }

    protected override void OnDisabled()
    {
        animatorEventPublisher.RemoveStateListener(HideScreen);
        messageHubService.UnsubscribeAll(this);
        animator.ResetTrigger(OpponentFoundTrigger);
    }

    internal void ShowNextPreviewHero()
    {
        opponentIntroView.SetHero(previewHeroes[previewIndex]);
        previewIndex = (previewIndex + 1) % previewHeroes.Length;
    }

    void IntroducePlayers()
    {
        playerIntroView.Owner.SetActive(true);
        playerIntroView.SetPlayerData(matchDataProvider.GetOwnPlayer());
        var hasOpponent = !matchDataProvider.GetContext().IsPvEBattle;
        opponentIntroView.Owner.SetActive(hasOpponent);
        if (hasOpponent)
            opponentIntroView.SetPlayerData(matchDataProvider.GetEnemyPlayer());
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Round_Start);
        animator.SetTrigger(OpponentFoundTrigger);
    }

    void HideScreen() => CloseScreenAction?.Invoke();
}

/// <summary>Who somebody is, and how well he fights.</summary>
public sealed class PlayerIntroductionView : Component
{
    [Authored] PlayerPortrait playerPortrait = null!;
    [Authored] Text playerNameText = null!, trophyAmountText = null!, criticalDamageText = null!, winRateText = null!, heroLevelText = null!;
    [Authored] AnimatedIconView heroPortrait = null!;
    [Authored] CharacterRevealAnimationColorChange? colorChange;

    public void SetPlayerData(MatchPlayer player)
    {
        playerPortrait.SetPortrait(player.PortraitId);
        playerNameText.Content = Text.Escape(player.DisplayName);
        trophyAmountText.SetFormatted("{0}", player.LadderProgress);
        criticalDamageText.Content = NumberLocalization.ToPercentage(player.CriticalDamage, 0);
        winRateText.Content = NumberLocalization.ToPercentage(player.WinRate, 0);
        heroLevelText.Content = NumberLocalization.ToShortLevelText(player.Hero.Level);
        SetHero(player.Hero.DefinitionId);
    }

    public void SetHero(string heroDefinitionId) =>
        heroPortrait.LoadAndPlayIllustration(heroDefinitionId, Animations.AnimatedIconAnimations.Idle);

    protected override void OnStart()
    {
        if (colorChange is not null)
            heroPortrait.OnAssetLoaded = colorChange.ChangeColor;
    }

    protected override void OnDisabled() => heroPortrait.UnloadAsset();
}
