using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>The state of instances in the pool.</summary>
public enum PoolMode
{
    /// <summary>Pooled objects stay active; only their animators, particle systems and targets are disabled.</summary>
    Active = 0,
    Inactive = 1,
}

/// <summary>The module's settings, from the packaged file of the same name. Without it, the defaults apply.</summary>
public sealed class ItemAnimationConfig : ConfigAsset
{
    [Flags]
    public enum AutoDisableComponents { Animators = 1, ParticleSystems = 2, TargetItem = 4 }

    [Authored] AutoDisableComponents autoDisableComponents = (AutoDisableComponents)0xFFFF;

    public static ItemAnimationConfig Instance { get => field ??= Packaged.Load<ItemAnimationConfig>(nameof(ItemAnimationConfig)) ?? new(); private set; }

    [Authored] public PoolMode PoolMode { get; private set; } = PoolMode.Inactive;

    /// <summary>The pool survives scene changes.</summary>
    [Authored] public bool PoolDontDestroyOnLoad { get; private set; }

    /// <summary>Out of every camera's view.</summary>
    [Authored] public Vector3 PoolPosition { get; private set; } = new(1000);

    public bool AutoDisableAnimators => autoDisableComponents.HasFlag(AutoDisableComponents.Animators);
    public bool AutoDisableParticleSystems => autoDisableComponents.HasFlag(AutoDisableComponents.ParticleSystems);
    public bool AutoDisableTargetItem => autoDisableComponents.HasFlag(AutoDisableComponents.TargetItem);

    [OnEngineStart]
    internal static void Reset() => Instance = null!;
}
