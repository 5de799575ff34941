using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Moves in a random direction, for things that burst out of a chest.</summary>
sealed class RandomAngleMovement : AbstractAnimationStepWithDuration
{
    public enum ZPositionSettings { Normal = 0, LockToStartValue = 1, Explicit = 2 }

    Vector3 way;
    float startZ;

    [Authored] float radius, radiusRandom;
    [Authored] ZPositionSettings zPositionSetting;
    [Authored] float explicitZ;

    protected override string[] EaseNames => Axes.Names;

    protected override void OnStartAnimation()
    {
        base.OnStartAnimation();
        way = GetRandomPointOnSphere(GetEffectiveValue(radius, radiusRandom));
        startZ = Transform.Position.Z;
    }

    /// <summary>Normalises a random point in a cube, so directions towards its corners are slightly more likely.</summary>
    Vector3 GetRandomPointOnSphere(float distance)
    {
        var v = RandomWrapper.Range(new Vector3(-1), Vector3.One);
        float length = v.Length();
        return length > 1e-7f ? v * (distance / length) : Vector3.Zero;
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        bool runs = base.UpdateAnimation(delta, out rest);
        Transform.Translate(way * GetEaseProgressValue());
        if (zPositionSetting == ZPositionSettings.LockToStartValue) Transform.Position = Transform.Position with { Z = startZ };
        else if (zPositionSetting == ZPositionSettings.Explicit) Transform.Position = Transform.Position with { Z = explicitZ };
        return runs;
    }
}
