using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Garrison;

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
        // The guards do not all shoot at once.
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
