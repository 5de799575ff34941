using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Garrison;

/// <summary>A garrison unit. It attacks the same monster until it is gone, then the latest one.</summary>
sealed class CastleUnitView : MultiVisualizationView
{
    /// <summary>The projectile's asset.</summary>
    [Authored] string projectile = "";

    /// <summary>In seconds.</summary>
    [Authored] float shootInterval = 0.5f;
    [Authored] SceneObject spawnVFX = null!;

    /// <summary>Rotated so that its lower side points to the target.</summary>
    [Authored] Transform direction = null!;

    /// <summary>Where projectiles spawn.</summary>
    [Authored] Transform hand = null!;

    [Inject] readonly IItemAnimationObjectPool pool = null!;

    Transform projectileParent = null!;
    float shootCounter;

    public void Initialize(Transform shotsParent, bool playSpawnAnimation)
    {
        projectileParent = shotsParent;
        // Random, so that the units don't attack in sync.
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
