using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>A step of an animation. Steps with children form a tree, which the container prepares once when it plays, and then only updates.</summary>
[AuthoredType]
public abstract class AbstractAnimationStep
{
    [Authored] public SpecialSettings SpecialSettings = new();

    /// <summary>Seconds consumed since the start.</summary>
    private protected float consumed;

    /// <summary>The index among the tree's active steps, which identifies the same step in synchronised containers.</summary>
    int orderId;

    public Action<AbstractItemAnimationContainer, AbstractAnimationStep>? OnStepStarted { get; set; }
    public Action<AbstractItemAnimationContainer, AbstractAnimationStep>? OnAnimationStopped { get; set; }

    public bool Active { get => SpecialSettings.Active; set => SpecialSettings.Active = value; }
    public bool PauseOrStopDependents => SpecialSettings.PauseOrStopDependents;
    public bool IsPlaying { get; private protected set; }

    /// <summary>Whether the step has started since its container prepared the tree.</summary>
    public bool HasBeenStarted { get; private set; }

    /// <summary>The step that plays this one; null for the root.</summary>
    public AbstractAnimationStep? Parent { get; private set; }
    public AbstractItemAnimationContainer Container { get; private set; } = null!;

    /// <summary>The transform that the step animates.</summary>
    public Transform Transform { get; private set; } = null!;

    protected RandomWrapper RandomWrapper => Container.RandomWrapper;

    // ------------------------------------------------------------------ overridden by the kinds of steps

    protected abstract void OnStartAnimation();

    /// <param name="rest">The part of the delta that the step didn't use.</param>
    /// <returns>Whether the step is still running.</returns>
    protected abstract bool UpdateAnimation(float delta, out float rest);

    protected virtual void OnStopAnimation() { }

    public virtual IReadOnlyList<AbstractAnimationStep> Children => [];
    public virtual float CurrentTime => consumed;
    public virtual bool IsIndeterminableLength => false;

    /// <summary>Of several containers with the same synchronisation id, only the first to reach this step plays it.</summary>
    public virtual bool UseOnlyFirstInstance => false;

    /// <summary>Asks the parent step or the container to end.</summary>
    public virtual bool ShouldAnimationStop => false;

    /// <summary>The step starts things that continue without it: containers, particles, animators.</summary>
    public virtual bool HasDependents => false;
    public virtual void OnPauseDependents(bool paused) { }
    public virtual void OnStopDependents(bool forceStop) { }

    public virtual void OnSetActive(AbstractItemAnimationContainer container, TargetId targetId, int order)
    {
        Container = container;
        if (SpecialSettings.UseTargetId == SpecialSettings.TargetIdInheritance.ByParent && Parent != null) targetId = Parent.TargetId;
        if (SpecialSettings.UseTargetId != SpecialSettings.TargetIdInheritance.Explicit) TargetId = targetId;
        orderId = order;
    }

    /// <summary>Called when the container has finished. Unlike a stop, this doesn't invoke <see cref="OnAnimationStopped"/>.</summary>
    public virtual void OnSetInactive() => IsPlaying = false;

    /// <summary>The target to which the step moves, looks or sends items.</summary>
    public virtual TargetId TargetId
    {
        get => SpecialSettings.UseTargetId switch
        {
            SpecialSettings.TargetIdInheritance.Explicit => SpecialSettings.TargetId,
            SpecialSettings.TargetIdInheritance.ByParent => Parent?.TargetId ?? TargetId.Invalid,
            _ => Container?.TargetId ?? TargetId.Invalid
        };
        set
        {
            SpecialSettings.TargetId = value;
            OnUpdateTargetId();
        }
    }

    protected virtual void OnUpdateTargetId() { }

    // ------------------------------------------------------------------ playing

    internal void Play(Transform transform, AbstractAnimationStep? parent)
    {
        if (!Active) return;
        if (UseOnlyFirstInstance && Container.CheckAndSetAnimationDone(orderId))
        {
            IsPlaying = false;
            return;
        }
        if (DoActionOnTargetLost(dontPlayInterruptAnimation: true)) return;

        (IsPlaying, HasBeenStarted, consumed, Parent) = (true, true, 0, parent);
        Transform = SpecialSettings.UseTransform == SpecialSettings.TransformInheritance.ByContainer ? transform : SpecialSettings.ExplicitTransform!;
        OnStartAnimation();
        OnStepStarted?.Invoke(Container, this);
        // Shows the first frame immediately. Steps without a duration finish within this call.
        Animate(0, out _);
    }

    /// <summary>
    /// UpdateAnimation sees the time consumed before this call; the delta counts from the next call on. A step thus shows its final state one tick
    /// after its time is up, and passes on exactly the time left over, which keeps chained steps in time with each other.
    /// </summary>
    internal bool Animate(float delta, out float rest)
    {
        rest = delta;
        if (!IsPlaying || !Active) return false;
        if (DoActionOnTargetLost(dontPlayInterruptAnimation: false)) IsPlaying = false;
        else
        {
            bool runs = UpdateAnimation(delta, out rest);
            // The update may have stopped the whole container.
            IsPlaying &= runs;
            consumed += delta - rest;
            if (IsPlaying) return true;
        }
        InformAnimationStopped();
        // A callback may have restarted the step.
        return IsPlaying;
    }

    internal void Stop()
    {
        if (!IsPlaying) return;
        IsPlaying = false;
        InformAnimationStopped();
    }

    internal void SetNotStarted() => HasBeenStarted = false;

    void InformAnimationStopped()
    {
        OnStopAnimation();
        OnAnimationStopped?.Invoke(Container, this);
    }

    SpecialSettings.ActionOnTargetLost OnTargetLost
    {
        get
        {
            if (SpecialSettings.OnTargetLost != SpecialSettings.ActionOnTargetLost.ByContainer) return SpecialSettings.OnTargetLost;
            return Container.OnTargetLost switch
            {
                ActionOnTargetLost.Stop => SpecialSettings.ActionOnTargetLost.Stop,
                ActionOnTargetLost.StopWithDependents => SpecialSettings.ActionOnTargetLost.StopWithDependents,
                _ => SpecialSettings.ActionOnTargetLost.DoNothing
            };
        }
    }

    /// <returns>True if the target is gone and the step must not continue.</returns>
    bool DoActionOnTargetLost(bool dontPlayInterruptAnimation)
    {
        var action = OnTargetLost;
        if (action == SpecialSettings.ActionOnTargetLost.DoNothing || Container.IsPlayingInterruptAnimation) return false;
        if (TargetManager.IsTargetOrGroupRegistered(TargetId)) return false;
        if (action != SpecialSettings.ActionOnTargetLost.NextStep)
            Container.Stop(action == SpecialSettings.ActionOnTargetLost.StopWithDependents, dontPlayInterruptAnimation);
        return true;
    }

    // ------------------------------------------------------------------ random values

    // Steps without a random part must not draw numbers: the first draw allocates a large generator.

    protected Vector3 GetEffectiveValue(Vector3 baseValue, Vector3 randomValue) =>
        randomValue == Vector3.Zero ? baseValue : baseValue + RandomWrapper.Range(Vector3.Zero, randomValue);

    protected float GetEffectiveValue(float baseValue, float randomValue) =>
        randomValue == 0 ? baseValue : baseValue + (float)(RandomWrapper.NextDouble() * randomValue);

    // ------------------------------------------------------------------ traversal of the tree, starting with this step

    /// <summary>Also visits the children of inactive steps.</summary>
    public void All<T>(Action<T> action, bool alsoInactive = false) where T : AbstractAnimationStep =>
        All<T, Action<T>>(action, static (step, action) => action(step), alsoInactive);

    /// <summary>Allocation-free with a static action.</summary>
    public void All<T, TState>(TState state, Action<T, TState> action, bool alsoInactive = false) where T : AbstractAnimationStep
    {
        if (this is T step && (Active || alsoInactive)) action(step, state);
        // Read after the action, which may have changed them.
        var children = Children;
        for (int i = 0; i < children.Count; i++) children[i].All(state, action, alsoInactive);
    }

    public T? GetFirst<T>() where T : AbstractAnimationStep
    {
        if (this is T step) return step;
        var children = Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i].GetFirst<T>() is { } below) return below;
        return null;
    }

    public List<T> GetAll<T>() where T : AbstractAnimationStep
    {
        List<T> all = [];
        All<T>(all.Add, alsoInactive: true);
        return all;
    }
}
