using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.VisualEffects;

/// <summary>An effect that any object can ask for: how it looks, how long it lasts, and where it stands.</summary>
public sealed class VisualEffectDefinition : ConfigAsset
{
    /// <summary>The looks of the effect, one of which is chosen each time.</summary>
    [Authored] public List<ComponentRef<VisualEffectView>> EffectTemplates { get; internal set; } = [];
    [Authored] public bool PlayChildren { get; internal set; }

    /// <summary>Seconds. Loops last so long after they were stopped.</summary>
    [Authored] public float Duration { get; internal set; }
    [Authored] public bool Loop { get; internal set; }

    /// <summary>The effect becomes a child of what it is played at, and goes with it.</summary>
    [Authored] public bool Reparent { get; internal set; }

    /// <summary>The effect moves along without becoming a child.</summary>
    [Authored] public bool FollowTransform { get; internal set; }
    [Authored] public bool UseRotation { get; internal set; }
    [Authored] public bool UseScale { get; internal set; }
    [Authored] public Vector3 PositionOffset { get; internal set; }

    /// <summary>Degrees.</summary>
    [Authored] public Vector3 RotationOffset { get; internal set; }

    public ComponentRef<VisualEffectView> GetRandomVisualEffect() => EffectTemplates[Rnd.Range(0, EffectTemplates.Count)];
}

/// <param name="Trigger">Who asked for it, if anybody did.</param>
/// <param name="Rotation">Degrees.</param>
public sealed record VisualEffectSpawnParameters(VisualEffectTrigger? Trigger, Transform? ReferenceTransform, Vector3 Position, Vector3 Rotation);

public readonly record struct VisualEffectStartEventArgs(VisualEffectView View, VisualEffectDefinition Definition, VisualEffectSpawnParameters? Parameters);
