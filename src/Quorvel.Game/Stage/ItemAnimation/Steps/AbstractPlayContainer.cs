using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Plays one of several child containers.</summary>
public abstract class AbstractPlayContainer : AbstractAnimationStep
{
    public enum TransformSettings
    {
        None = 0,

        /// <summary>Each container starts with its original transform.</summary>
        RestoreDefaultTransform = 1,

        /// <summary>The child's steps animate this step's transform.</summary>
        UseThisTransformForChildren = 2,
    }

    readonly Dictionary<AbstractItemAnimationContainer, Transformation> defaultTransformations = [];

    [Authored] public bool WaitForFinish { get; set; }

    /// <summary>If false, the current container is only stopped and shown, not played.</summary>
    [Authored] public bool Start { get; set; } = true;
    [Authored] public TransformSettings ChildTransformHandling { get; set; } = TransformSettings.UseThisTransformForChildren;

    public abstract AbstractItemAnimationContainer? CurrentContainer { get; }
    public abstract IReadOnlyList<AbstractItemAnimationContainer> Containers { get; }

    public override bool HasDependents => true;

    public override TargetId TargetId
    {
        get => base.TargetId;
        set
        {
            base.TargetId = value;
            PassTargetId(value);
        }
    }

    void PassTargetId(TargetId id)
    {
        for (int i = 0; i < Containers.Count; i++) Containers[i].TargetId = id;
    }

    public override void OnSetActive(AbstractItemAnimationContainer container, TargetId targetId, int order)
    {
        base.OnSetActive(container, targetId, order);
        SetChildActiveness();
        bool remembers = ChildTransformHandling == TransformSettings.RestoreDefaultTransform && defaultTransformations.Count == 0;
        for (int i = 0; i < Containers.Count; i++)
        {
            var child = Containers[i];
            if (remembers) defaultTransformations[child] = Transformation.Of(child.Owner.Transform);
            // The child belongs to this object, so it must not go to the pool on its own.
            child.ActionOnFinish = ActionOnFinish.None;
        }
        PassTargetId(targetId);
    }

    protected virtual void SetChildActiveness()
    {
        for (int i = 0; i < Containers.Count; i++) Containers[i].Owner.SetActive(Containers[i] == CurrentContainer);
    }

    protected override void OnStartAnimation()
    {
        if (CurrentContainer is not { } child) return;
        child.Stop(stopDependents: false, forceStop: false);
        if (!Start) return;
        if (ChildTransformHandling == TransformSettings.UseThisTransformForChildren) child.Transform = Transform;
        else if (ChildTransformHandling == TransformSettings.RestoreDefaultTransform)
            defaultTransformations[child].ApplyTo(child.Owner.Transform);
        child.Play();
    }

    /// <summary>Waiting consumes no time: the whole delta is left for the following steps.</summary>
    protected override bool UpdateAnimation(float delta, out float rest)
    {
        rest = delta;
        return WaitForFinish && CurrentContainer is { IsPlaying: true };
    }

    public override void OnPauseDependents(bool paused) => CurrentContainer?.SetPaused(paused, pauseDependents: true);

    public override void OnStopDependents(bool forceStop)
    {
        for (int i = 0; i < Containers.Count; i++)
            if (Containers[i].IsAlive()) Containers[i].Stop(stopDependents: true, forceStop);
    }
}
