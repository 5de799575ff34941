using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.VisualEffects;

/// <summary>Asks for effects in the name of its object.</summary>
public sealed class VisualEffectTrigger : Component
{
    /// <summary>Where an effect stands that does not belong in the middle.</summary>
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

/// <summary>Plays one effect as soon as its object appears.</summary>
public sealed class VisualEffectPlayer : Component
{
    [Authored(From = Search.Self)] VisualEffectTrigger trigger = null!;

    [Authored] public VisualEffectDefinition Effect { get; private set; } = null!;
    [Authored] public bool PlayOnEnable { get; private set; } = true;

    protected override void OnEnabled()
    {
        if (PlayOnEnable)
            Play();
    }

    [AuthoredAction] public void Play() => trigger.Spawn(Effect);
}

/// <summary>Lets an effect follow its target along some axes only, like a light that stays on the floor.</summary>
public sealed class VisualEffectFollowTransform : Component
{
    readonly List<TrailRenderer> trails = [];

    [Authored] Vector3 localPosition;

    VisualEffectDefinition? effect;
    Transform? parent, target;

    [Authored] public bool FollowX { get; private set; } = true;
    [Authored] public bool FollowY { get; private set; } = true;
    [Authored] public bool FollowZ { get; private set; } = true;

    [AuthoredAction]
    public void OnVfxStarted(VisualEffectStartEventArgs args)
    {
        (effect, parent, target) = (args.Definition, args.Parameters?.Trigger?.Transform, args.Parameters?.ReferenceTransform);
        FindAll(trails);
        ClearTrails();
    }

    [AuthoredAction] public void OnVfxEnded(VisualEffectView view) => ClearTrails();

    /// <summary>A used effect must not draw a line from where it was last.</summary>
    void ClearTrails() => trails.ForEach(trail => trail.Clear());

    protected override void OnLateUpdate(float dt)
    {
        if (target is null || !target.Owner.IsAlive())
            return;
        Vector3 follow = target.TransformPoint(effect!.PositionOffset), stay = parent?.TransformPoint(localPosition) ?? localPosition;
        Transform.Position = new(FollowX ? follow.X : stay.X, FollowY ? follow.Y : stay.Y, FollowZ ? follow.Z : stay.Z);
    }
}
