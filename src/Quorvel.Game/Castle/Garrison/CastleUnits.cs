using System.Numerics;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.ItemAnimation;
using Quorvel.Ticks;

namespace Quorvel.Garrison;

/// <summary>Puts the guards behind their tables, and lets them shoot.</summary>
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
            // Several may come at once, each with a message of his own as soon as he is loaded.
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

/// <summary>A table, and who stands behind it.</summary>
sealed class GarrisonSlotView : Component
{
    /// <summary>Where the shots of this table fly.</summary>
    [Authored] Transform projectileParent = null!;
    [Authored] SceneObject plate = null!;
    [Authored] Transform unitParent = null!;

    [Inject] readonly IAssetLoader assets = null!;

    [Authored] public int SlotIndex { get; private set; }
    public CastleUnitView? UnitView { get; private set; }

    public void SetPlateEnabled(bool isEnabled) => plate.SetActive(isEnabled);

    public void SetNewUnit(string assetId, bool playSpawnAnimation)
    {
        ReleaseUnit();
        UnitView = assets.GetAssetInstance<CastleUnitView>(assetId)!;
        UnitView.Transform.SetParent(unitParent, false);
        UnitView.Initialize(projectileParent, playSpawnAnimation);
    }

    protected override void OnDestroyed() => ReleaseUnit();

    void ReleaseUnit()
    {
        if (UnitView is not null)
            assets.ReleaseAssetInstance(UnitView.Owner);
        UnitView = null;
    }
}

/// <summary>A guard. He stays with his pest until it is gone, then takes the newest.</summary>
sealed class CastleUnitView : MultiVisualizationView
{
    /// <summary>The asset of what he throws.</summary>
    [Authored] string projectile = "";

    /// <summary>Seconds.</summary>
    [Authored] float shootInterval = 0.5f;
    [Authored] SceneObject spawnVFX = null!;

    /// <summary>Its lower side points where he looks.</summary>
    [Authored] Transform direction = null!;

    /// <summary>Where his shots begin.</summary>
    [Authored] Transform hand = null!;

    [Inject] readonly IItemAnimationObjectPool pool = null!;

    Transform projectileParent = null!;
    float shootCounter;

    public void Initialize(Transform shotsParent, bool playSpawnAnimation)
    {
        projectileParent = shotsParent;
        // Not all at once.
        shootCounter = Rnd.Range(0, shootInterval);
        spawnVFX.SetActive(playSpawnAnimation);
        SetShootInterval(shootInterval);
        if (playSpawnAnimation)
            Animations.Play(CurrentAnimator, Animations.UnitAnimations.Spawn);
    }

    public void UpdateShooting(float dt, TargetId newestMonster)
    {
        if (TargetManager.FindTarget(ItemAnimationContainer.TargetId) is { } aim)
            LookAt(aim.Transform.Position);

        shootCounter += dt;
        if (shootCounter <= shootInterval)
            return;
        shootCounter -= shootInterval;
        if (!TargetManager.IsTargetRegistered(ItemAnimationContainer.TargetId))
            ItemAnimationContainer.TargetId = newestMonster;
        if (TargetManager.IsTargetRegistered(ItemAnimationContainer.TargetId))
            Shoot();
    }

    void LookAt(Vector3 point)
    {
        var way = point - hand.Position;
        direction.LocalEuler = new(0, 0, MathF.Atan2(way.X, -way.Y) * 180 / MathF.PI);
    }

    void Shoot()
    {
        if (pool.Get(projectile, projectileParent) is not { } shot)
            return;
        shot.TargetId = ItemAnimationContainer.TargetId;
        shot.Transform.Position = hand.Position;
        shot.Play();
        Animations.Play(CurrentAnimator, Animations.UnitAnimations.Shoot);
        ItemAnimationContainer.Play();
    }
}
