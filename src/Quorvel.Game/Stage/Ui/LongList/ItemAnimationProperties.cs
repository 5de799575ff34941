using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>How rows glide to another place. Distances are units of the canvas.</summary>
[AuthoredType]
public sealed class ItemAnimationProperties
{
    [Authored] public float TargetVelocity { get; private set; } = 50;
    [Authored] public float Acceleration { get; private set; } = 100;

    /// <summary>Nearer than this, a slow row goes straight to its place.</summary>
    [Authored] public float SnapDistance { get; private set; } = 50;
    [Authored] public float SnapSpeed { get; private set; } = 16;

    /// <summary>Seconds for each row that the moved one passes.</summary>
    [Authored] public float SeekDelayAbsolutePerIndex { get; private set; } = 0.1f;

    /// <summary>Seconds for each row between this one and where the moved one goes: they make room one after the other.</summary>
    [Authored] public float SeekDelayRelativePerIndex { get; private set; } = 0.1f;

    /// <summary>The part of its speed that a waiting row loses in a second.</summary>
    [Authored] public float SeekTimeVelocityFriction { get; private set; } = 0.1f;
}
