using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>The axes whose sign is chosen randomly.</summary>
public struct RandomFlip3
{
    [Authored] public bool X, Y, Z;

    /// <summary>Unmarked axes draw no random number, so they don't change the results of the others.</summary>
    internal readonly void Flip(RandomWrapper random, ref Vector3 value)
    {
        if (X && random.NextBool()) value.X = -value.X;
        if (Y && random.NextBool()) value.Y = -value.Y;
        if (Z && random.NextBool()) value.Z = -value.Z;
    }
}

/// <summary>Animates a property from its current value, or a given one, to a target value.</summary>
public abstract class AbstractAnimationStepVector3Absolute : AbstractAnimationStepWithDuration
{
    Vector3 start, way;

    [Authored] public bool UseStartValue { get; set; }
    [Authored] public Vector3 StartValue { get; set; }
    [Authored] public Vector3 Value { get; set; }
    [Authored] public Vector3 ValueRandom { get; set; }
    [Authored] public RandomFlip3 RandomFlip { get; set; }

    protected override string[] EaseNames => Axes.Names;
    protected abstract Vector3 CurrentValue { get; }
    protected abstract void HandleVector3(Vector3 value);

    protected override void OnStartAnimation()
    {
        base.OnStartAnimation();
        start = UseStartValue ? StartValue : CurrentValue;
        way = GetEffectiveValue(Value, ValueRandom) - start;
        RandomFlip.Flip(RandomWrapper, ref way);
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        bool runs = base.UpdateAnimation(delta, out rest);
        HandleVector3(start + way * GetEaseValue());
        return runs;
    }
}

/// <summary>Adds a value to a property over time. When repeated, it keeps adding.</summary>
public abstract class AbstractAnimationStepVector3Relative : AbstractAnimationStepWithDuration
{
    Vector3 way;

    [Authored] public Vector3 Value { get; set; }
    [Authored] public Vector3 ValueRandom { get; set; }
    [Authored] public RandomFlip3 RandomFlip { get; set; }

    protected override string[] EaseNames => Axes.Names;

    /// <param name="value">The change in this tick.</param>
    protected abstract void HandleVector3(Vector3 value);

    protected override void OnStartAnimation()
    {
        base.OnStartAnimation();
        way = GetEffectiveValue(Value, ValueRandom);
        RandomFlip.Flip(RandomWrapper, ref way);
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        bool runs = base.UpdateAnimation(delta, out rest);
        HandleVector3(way * GetEaseProgressValue());
        return runs;
    }
}

static class Axes
{
    internal static readonly string[] Names = ["X", "Y", "Z"];
}

/// <summary>Moves by a value.</summary>
sealed class Move : AbstractAnimationStepVector3Relative
{
    [Authored] Space space = Space.Self;

    protected override void HandleVector3(Vector3 value) => Transform.Translate(value, space);
}

/// <summary>Rotates by a value, in degrees about the object's own axes.</summary>
sealed class Rotate : AbstractAnimationStepVector3Relative
{
    protected override void HandleVector3(Vector3 value) => Transform.Rotate(value);
}

/// <summary>Changes the scale by a value.</summary>
sealed class Scale : AbstractAnimationStepVector3Relative
{
    Vector3 first;

    /// <summary>Makes the value relative to the initial scale: 1 doubles the size, -1 reduces it to nothing.</summary>
    [Authored] bool multiply;

    protected override void OnStartAnimation()
    {
        base.OnStartAnimation();
        first = multiply ? Transform.LocalScale : Vector3.One;
    }

    protected override void HandleVector3(Vector3 value) => Transform.LocalScale += value * first;
}

sealed class SetPosition : AbstractAnimationStepVector3Absolute
{
    [Authored] Space space = Space.Self;

    protected override Vector3 CurrentValue => space == Space.World ? Transform.Position : Transform.LocalPosition;

    protected override void HandleVector3(Vector3 value)
    {
        if (space == Space.World) Transform.Position = value;
        else Transform.LocalPosition = value;
    }
}

/// <summary>In degrees about the parent's axes.</summary>
sealed class SetRotation : AbstractAnimationStepVector3Absolute
{
    protected override Vector3 CurrentValue => Transform.LocalEuler;
    protected override void HandleVector3(Vector3 value) => Transform.LocalEuler = value;
}

sealed class SetScale : AbstractAnimationStepVector3Absolute
{
    /// <summary>World compensates for the scale of the parents.</summary>
    [Authored] Space space = Space.Self;

    protected override Vector3 CurrentValue => space == Space.World ? Transform.LossyScale : Transform.LocalScale;

    protected override void HandleVector3(Vector3 value)
    {
        if (space == Space.World && Transform.Parent?.LossyScale is { } outer)
            value = new(Ratio(value.X, outer.X), Ratio(value.Y, outer.Y), Ratio(value.Z, outer.Z));
        Transform.LocalScale = value;

        // A parent with scale 0 is invisible anyway.
        static float Ratio(float a, float b) => b == 0 ? 0 : a / b;
    }
}
