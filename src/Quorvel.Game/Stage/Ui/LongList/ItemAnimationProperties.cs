using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>How rows glide to another position. Distances are in canvas units.</summary>
[AuthoredType]
public sealed class ItemAnimationProperties
{
    [Authored] public float TargetVelocity { get; private set; } = 50;
    [Authored] public float Acceleration { get; private set; } = 100;

    /// <summary>Slow rows closer than this move straight to their position.</summary>
    [Authored] public float SnapDistance { get; private set; } = 50;
    [Authored] public float SnapSpeed { get; private set; } = 16;

    /// <summary>Delay in seconds per row that the moved row passes.</summary>
    [Authored] public float SeekDelayAbsolutePerIndex { get; private set; } = 0.1f;

    /// <summary>Delay in seconds per row between this one and the target of the moved row, so that rows make room one after the other.</summary>
    [Authored] public float SeekDelayRelativePerIndex { get; private set; } = 0.1f;

    /// <summary>The fraction of its speed that a waiting row loses per second.</summary>
    [Authored] public float SeekTimeVelocityFriction { get; private set; } = 0.1f;
}
