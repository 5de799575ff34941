using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Shows the experience from defeated monsters flying into the progress bar.</summary>
[UpdateOrder(BattlePresenter.UpdateOrder)]
public sealed class ExperiencePresenter : Component
{
    const string ShardTemplateName = "BattleExperienceShard";

    [Authored] ExperienceProgressBar progressBar = null!;

    IVisualizationPositionProvider positionProvider = null!;
    SimulationController simulationController = null!;
    IItemAnimationObjectPool objectPool = null!;
    IMessageHubService messageHub = null!;
    BattleCamera battleCamera = null!;
    UiRoot uiRoot = null!;
    PlayerId playerId;
    bool usesExperience;
    uint lastGainProcessedTick;

    [Inject]
    internal void Inject(
        IVisualizationPositionProvider positions,
        SimulationController controller,
        IPlayerProvider playerProvider,
        IItemAnimationObjectPool pool,
        IMessageHubService hub,
        BattleCamera camera,
        UiRoot root,
        IGameDefinitionDataProvider gameDefinitionDataProvider,
        IBattleSimulationDataProvider battleSimulationDataProvider)
    {
        usesExperience = battleSimulationDataProvider.UsesExperience();
        if (!usesExperience)
        {
            Owner.SetActive(false);
            return;
        }

        (positionProvider, simulationController, objectPool, messageHub) = (positions, controller, pool, hub);
        (battleCamera, uiRoot) = (camera, root);
        playerId = playerProvider.GetOwnPlayerId();
        progressBar.Init(controller, playerId, gameDefinitionDataProvider);

        // The ticks of a new match begin at 0.
        hub.Subscribe<BattleMessages.RestartBattleMessage>(
            _ =>
            {
                lastGainProcessedTick = 0;
                progressBar.Restart();
            },
            this);
    }

    protected override void OnDestroyed() => messageHub?.UnsubscribeAll(this);

    protected override void OnUpdate(float dt)
    {
        if (!usesExperience)
            return;
        var gains = simulationController.CurrentFrame.State.GetCurrentExperienceGains(playerId);
        if (gains.Count == 0)
            return;
        var newest = lastGainProcessedTick;
        foreach (var gain in gains)
        {
            if (gain.Tick <= lastGainProcessedTick)
                continue;
            AddExperienceGainVisual(gain);
            newest = Math.Max(newest, gain.Tick);
        }

        lastGainProcessedTick = newest;
    }

    void AddExperienceGainVisual(ExperienceGain gain)
    {
        var place = positionProvider.GetPathPosition(gain.PathPosition, true, gain.PathId);
        var screen = battleCamera.Camera.WorldToScreen(place);
        if (objectPool.Get<ItemAnimationContainer>(ShardTemplateName, Transform) is not { } shard)
            return;
        shard.Transform.Position = (uiRoot.UiCamera?.ScreenToWorld(new Vector3(screen.X, screen.Y, 0)) ?? screen) with { Z = Transform.Position.Z };
        shard.Play();
    }
}
