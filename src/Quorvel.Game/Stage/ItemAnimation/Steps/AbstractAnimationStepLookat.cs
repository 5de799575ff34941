using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

public enum Direction { Up = 0, Down = 1, Left = 2, Right = 3, Forward = 4, Back = 5 }

/// <summary>Rotates the front of its object (+z) towards a position.</summary>
public abstract class AbstractAnimationStepLookat : AbstractAnimationStepWithDuration
{
    /// <summary>The direction is undefined below this distance.</summary>
    const float SmallestDistanceSquared = 9.9999994e-11f;

    static readonly string[] easeNames = ["Curve"];

    Quaternion startRotation;

    /// <summary>In degrees, for objects that aren't drawn facing forwards.</summary>
    [Authored] public Vector3 AdditionalRotation { get; set; }

    /// <summary>The object's up direction.</summary>
    [Authored] public Direction RotationAxisVector { get; set; }

    /// <summary>Rotates about that axis only.</summary>
    [Authored] public bool Rotation2D { get; set; }

    protected override string[] EaseNames => easeNames;
    protected abstract Vector3 LookAtPosition { get; }

    Quaternion ExtraRotation => Maths.FromEuler(AdditionalRotation);

    Vector3 Up => RotationAxisVector switch
    {
        Direction.Down => -Vector3.UnitY,
        Direction.Left => -Vector3.UnitX,
        Direction.Right => Vector3.UnitX,
        Direction.Forward => Vector3.UnitZ,
        Direction.Back => -Vector3.UnitZ,
        _ => Vector3.UnitY
    };

    protected override void OnStartAnimation()
    {
        base.OnStartAnimation();
        RememberRotation();
    }

    /// <summary>Each loop starts from the rotation that the previous one has reached.</summary>
    protected override void OnLoopAnimation() => RememberRotation();

    void RememberRotation() => startRotation = Transform.LocalRotation * Quaternion.Inverse(ExtraRotation);

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        bool runs = base.UpdateAnimation(delta, out rest);
        var way = LookAtPosition - Transform.Position;
        if (Rotation2D)
            way = RotationAxisVector switch
            {
                Direction.Left or Direction.Right => way with { X = 0 },
                Direction.Forward or Direction.Back => way with { Z = 0 },
                _ => way with { Y = 0 }
            };
        if (way.LengthSquared() < SmallestDistanceSquared) return runs;
        float t = Math.Clamp(Eases[0].Evaluate(NormalizedTime), 0, 1);
        Transform.LocalRotation = Quaternion.Lerp(startRotation, Maths.LookRotation(way, Up), t) * ExtraRotation;
        return runs;
    }
}

sealed class LookAtPoint : AbstractAnimationStepLookat
{
    Vector3 point;

    [Authored] Vector3 position, positionRandom;

    protected override Vector3 LookAtPosition => point;

    protected override void OnStartAnimation()
    {
        base.OnStartAnimation();
        point = GetEffectiveValue(position, positionRandom);
    }
}

/// <summary>Keeps looking at its target.</summary>
sealed class LookAtTarget : AbstractAnimationStepLookat
{
    Vector3 effectiveOffset;
    TargetItem? target;

    [Authored] Vector3 offset, offsetRandom;

    protected override Vector3 LookAtPosition => target!.Transform.Position + effectiveOffset;

    protected override void OnStartAnimation()
    {
        base.OnStartAnimation();
        target = TargetManager.FindTarget(TargetId);
        if (target != null) effectiveOffset = GetEffectiveValue(offset, offsetRandom);
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        if (target.IsAlive()) return base.UpdateAnimation(delta, out rest);
        rest = delta;
        return false;
    }
}
