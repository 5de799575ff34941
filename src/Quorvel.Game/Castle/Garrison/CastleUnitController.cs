using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ticks;

namespace Quorvel.Garrison;

/// <summary>Places the garrison units at their tables and makes them attack.</summary>
sealed class CastleUnitController : Component
{
    [Authored] List<GarrisonSlotView> unitSlots = [];
    [Authored] CastleMonsterSpawner monsterSpawner = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IGarrisonDataProvider garrison = null!;
    [Inject] readonly ITickProvider ticks = null!;
    [Inject] readonly IAssetLoader assets = null!;

    protected override void OnStart()
    {
        messageHub.Subscribe<CastleMessages.EnableGarrisonUnits>(_ => Setup(playSpawnAnimation: true), this);
        messageHub.Subscribe<CastleMessages.NewUnitAdded>(_ => RefreshUnits(playSpawnAnimation: false), this);
        messageHub.Subscribe<GameStateMessages.MainMenuStateExitingMessage>(_ => ticks.Unsubscribe(Tick, TriggerType.OncePerFrame), this);
        Setup(playSpawnAnimation: false);
    }

    protected override void OnDestroyed()
    {
        messageHub.UnsubscribeAll(this);
        ticks.Unsubscribe(Tick, TriggerType.OncePerFrame);
    }

    void Setup(bool playSpawnAnimation)
    {
        RefreshUnits(playSpawnAnimation);
        ticks.Subscribe(Tick, TriggerType.OncePerFrame);
    }

    void RefreshUnits(bool playSpawnAnimation)
    {
        var units = garrison.GetActiveGarrisonUnits();
        for (int i = 0; i < units.Count; i++)
        {
            // Skip units that are still loading: each publishes its own message when it is ready.
            string unit = units[i].GetCastleAssetId();
            if (assets.IsAssetLoaded(unit))
                unitSlots.Find(slot => slot.SlotIndex == i)?.SetNewUnit(unit, playSpawnAnimation);
        }
    }

    void Tick(float dt)
    {
        foreach (var slot in unitSlots)
            slot.UnitView?.UpdateShooting(dt, monsterSpawner.LastMonsterTargetId);
    }
}
