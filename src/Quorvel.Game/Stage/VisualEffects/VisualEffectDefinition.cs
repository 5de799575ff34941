using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.VisualEffects;

/// <summary>An effect that any object can play: its look, duration and placement.</summary>
public sealed class VisualEffectDefinition : ConfigAsset, IAfterAuthored
{
    /// <summary>The variants of the effect. One is chosen at random each time.</summary>
    [Authored] public List<ComponentRef<VisualEffectView>> EffectTemplates { get; internal set; } = [];
    [Authored] public bool PlayChildren { get; internal set; }

    /// <summary>In seconds. Loops last this long after they are stopped.</summary>
    [Authored] public float Duration { get; internal set; }
    [Authored] public bool Loop { get; internal set; }

    /// <summary>The effect becomes a child of its target, and is destroyed with it.</summary>
    [Authored] public bool Reparent { get; internal set; }

    /// <summary>The effect follows its target without becoming a child.</summary>
    [Authored] public bool FollowTransform { get; internal set; }
    [Authored] public bool UseRotation { get; internal set; }
    [Authored] public bool UseScale { get; internal set; }
    [Authored] public Vector3 PositionOffset { get; internal set; }

    /// <summary>Degrees.</summary>
    [Authored] public Vector3 RotationOffset { get; internal set; }

    void IAfterAuthored.OnAuthored()
    {
        if (EffectTemplates.Count == 0)
            throw new FormatException($"'{Name}' needs at least one entry in effectTemplates");
    }

    public ComponentRef<VisualEffectView> GetRandomVisualEffect() => EffectTemplates[Rnd.Range(0, EffectTemplates.Count)];
}

/// <param name="Trigger">The trigger that requested the effect, if any.</param>
/// <param name="Rotation">Degrees.</param>
public sealed record VisualEffectSpawnParameters(VisualEffectTrigger? Trigger, Transform? ReferenceTransform, Vector3 Position, Vector3 Rotation);

public readonly record struct VisualEffectStartEventArgs(VisualEffectView View, VisualEffectDefinition Definition, VisualEffectSpawnParameters? Parameters);
