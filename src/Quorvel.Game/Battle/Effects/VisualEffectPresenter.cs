using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>The presenter that shows the entities of one kind.</summary>
[AuthoredType]
public sealed class EntityPresenterData
{
    [Authored] public EntityType EntityType { get; private set; }
    [Authored] public EntityPresenter EntityPresenter { get; private set; } = null!;
}

/// <summary>Shows the simulation's one-shot effects. Lasting effects belong to the views of their entities.</summary>
public sealed class VisualEffectPresenter : Component
{
    const string LeapingPresenterId = "vfx_unit_lightningMage_leapingPresenter";
    const string LightningMageId = "unit_lightningMage";

    [Authored] UnitPresenter unitPresenter = null!;
    [Authored] MonsterPresenter monsterPresenter = null!;

    /// <summary>Searched in this order.</summary>
    [Authored] List<EntityPresenterData> entityPresenters = [];

    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly IAssetLoader assetLoader = null!;
    [Inject] readonly IPlayersDataProvider playersDataProvider = null!;

    readonly List<LightningMageLeapingPresenter> leapingPresenters = [];

    public EntityView? GetEntityView(EntityId entityId, EntityType entityType)
    {
        foreach (var data in entityPresenters)
        {
            if (data.EntityType == entityType && data.EntityPresenter.GetEntityView(entityId) is { } view)
                return view;
        }

        return null;
    }

    protected override void OnEnabled()
    {
        messageHubService.Subscribe<BattleMessages.MatchStartedMessage>(OnMatchStarted, this);
        messageHubService.Subscribe<SimulationMessages.VisualEffectMessage>(OnVisualEffectMessage, this);
    }

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    void OnVisualEffectMessage(SimulationMessages.VisualEffectMessage message)
    {
        var effect = message.VisualEffect;
        if (!effect.ShouldShowVisualEffect(playersDataProvider.GetOwnPlayerId()))
            return;
        if (effect.Placement == VisualEffectPlacement.GlobalPosition)
        {
            VisualEffectView.InstantiateEffect(effect, entityView: null)?.Transform.SetParent(Transform);
            return;
        }

        if (GetEntityView(message.EntityId, message.EntityType) is not { } view)
            return;
        if (effect.Placement == VisualEffectPlacement.ChildObject)
        {
            if (effect.IsOneShotEffect)
                view.AddVisualEffect(effect, view);
        }
        else if (VisualEffectView.InstantiateEffect(effect, view) is { } placed)
        {
            placed.Transform.Position = view.Transform.Position;
            placed.Transform.SetParent(Transform);
        }
    }

    /// <summary>Also called when a battle is restarted.</summary>
    void OnMatchStarted(BattleMessages.MatchStartedMessage message)
    {
        foreach (var presenter in leapingPresenters)
            assetLoader.ReleaseAssetInstance(presenter.Owner);
        leapingPresenters.Clear();

        var context = battleSimulationDataProvider.GetMatchContext();
        foreach (var player in simulationController.CurrentFrame.State.Players)
        {
            if (context.GetPlayer(player.OwnerId) is not { } matchPlayer || !matchPlayer.HasUnitInDeck(LightningMageId))
                continue;
            var presenter = assetLoader.GetAssetInstance<LightningMageLeapingPresenter>(LeapingPresenterId)!;
            presenter.Transform.SetParent(Transform);
            presenter.Init(monsterPresenter, unitPresenter);
            leapingPresenters.Add(presenter);
        }
    }
}
