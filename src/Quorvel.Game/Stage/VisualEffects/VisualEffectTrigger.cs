using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.VisualEffects;

/// <summary>Plays effects on behalf of its object.</summary>
public sealed class VisualEffectTrigger : Component
{
    /// <summary>Places an effect at another transform than that of the trigger.</summary>
    public sealed class TransformEffectSetting
    {
        [Authored] public VisualEffectDefinition VisualEffect = null!;
        [Authored] public Transform ReferenceTransform = null!;
    }

    [Authored] public List<TransformEffectSetting> TransformEffectSettings { get; private set; } = [];

    [Inject(Optional = true)] readonly VisualEffectService? service = null;

    [AuthoredAction] public void Spawn(VisualEffectDefinition definition) => Spawn(definition, null, null);

    public void Spawn(VisualEffectDefinition definition, Action<VisualEffectDefinition>? onStartCallback, Action<VisualEffectDefinition>? onCompleteCallback)
    {
        var reference = GetEffectTransform(definition);
        service?.SpawnVisualEffect(
            definition, new(this, reference, reference.Position, definition.UseRotation ? reference.Euler : Vector3.Zero), onStartCallback, onCompleteCallback);
    }

    public Transform GetEffectTransform(VisualEffectDefinition definition) =>
        TransformEffectSettings.Find(setting => setting.VisualEffect == definition)?.ReferenceTransform ?? Transform;

    public void Stop() => service?.StopVisualEffect(this);
    public void Stop(VisualEffectDefinition definition) => service?.StopVisualEffect(this, definition);
    public void Clear() => service?.ClearVisualEffect(this);

    protected override void OnDestroyed() => service?.DestroyVisualEffect(this);
}
