using System.Numerics;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Shows the caster's whole deck in the animation of the spell "All In". The UI is hidden while the local player's deck is shown.</summary>
public sealed class AllInSpellUnitPresenter : Component
{
    const string AllInSpellActiveStateName = "a_world_allin_sequence";

    // Above the whole battle, including damage numbers.
    const string StageLayer = "Numbers";
    const int StageOrder = 100;

    [Authored] ItemAnimationContainer animationContainer = null!;
    [Authored] Animator animator = null!;
    [Authored] AnimatorEventPublisher animatorEventPublisher = null!;

    [Authored] List<Transform> unitTargetTransforms = [];

    /// <summary>In front of the boards of the local player and of the opponent.</summary>
    [Authored] Vector2 ownPlace, otherPlace;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IBattleSimulationDataProvider simulationDataProvider = null!;
    [Inject] readonly IAssetLoader assetLoader = null!;
    [Inject] readonly IPlayersDataProvider playersProvider = null!;

    readonly List<SceneObject> units = [];
    bool isPlayerView;
    PlayerId playerId;
    bool hasHiddenUi;

    /// <summary>The same pooled instance serves both players.</summary>
    public void SetCaster(bool isOwnPlayer)
    {
        isPlayerView = isOwnPlayer;
        Transform.Position = new(isOwnPlayer ? ownPlace : otherPlace, 0);
        var caster = isOwnPlayer ? playersProvider.GetOwnPlayerId() : simulationDataProvider.GetMatchContext().GetOpponentId();
        if (caster == playerId)
            return;
        playerId = caster;
        foreach (var unit in units)
            assetLoader.ReleaseAssetInstance(unit);
        units.Clear();
    }

    protected override void OnEnabled()
    {
        animatorEventPublisher.AddStateListener(AllInSpellActiveStateName, TriggerAllInSpellUi);
        animationContainer.CleanUpFn.Add(CleanUp);
    }

    protected override void OnDisabled()
    {
        animatorEventPublisher.RemoveStateListener(TriggerAllInSpellUi);
        animationContainer.CleanUpFn.Remove(CleanUp);

        // Restores the UI however the animation ends.
        ShowUi();
    }

    void TriggerAllInSpellUi()
    {
        if (isPlayerView)
        {
            hasHiddenUi = true;
            messageHub.Publish(new BattleMessages.ToggleBattleUIVisibilityMessage(IsVisible: false));
        }

        if (units.Count > 0)
            return;
        var sortOrderCounter = StageOrder;
        var deck = simulationDataProvider.GetMatchContext().GetPlayer(playerId)!.Deck;
        for (var i = 0; i < Math.Min(deck.Count, unitTargetTransforms.Count); i++)
            AddUnit(deck[i].DefinitionId, unitTargetTransforms[i], ref sortOrderCounter);
    }

    void AddUnit(string definitionId, Transform place, ref int sortOrderCounter)
    {
        var unit = assetLoader.GetAssetInstance<SceneObject>(definitionId)!;
        units.Add(unit);
        unit.Transform.SetParent(place, keepWorldPlacement: false);
        unit.Transform.LocalPosition = Vector3.Zero;
        unit.Find<UnitBackground>()?.SetBackgroundActive(false);
        if (unit.Get<UnitView>() is { } view)
        {
            view.DisableVFX();
            view.SetSortingLayer(StageLayer);
            view.MoveToTop(ref sortOrderCounter);
        }

        Animations.Play(unit.Find<Animator>(), Animations.UnitAnimations.Celebration);
    }

    void CleanUp(AbstractItemAnimationContainer container)
    {
        ShowUi();
        animator.Rebind();
    }

    void ShowUi()
    {
        if (!hasHiddenUi)
            return;
        hasHiddenUi = false;
        messageHub.Publish(new BattleMessages.ToggleBattleUIVisibilityMessage(IsVisible: true));
    }
}
