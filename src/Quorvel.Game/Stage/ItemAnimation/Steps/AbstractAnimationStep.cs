using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>
/// One step of an animation; steps with children make a tree of it. A container prepares the whole tree once when it plays, then only
/// passes the time on.
/// </summary>
[AuthoredType]
public abstract class AbstractAnimationStep
{
    [Authored] public SpecialSettings SpecialSettings = new();

    /// <summary>Seconds consumed since the start.</summary>
    private protected float consumed;

    /// <summary>Place among the active steps of the tree, by which containers that play together know the same step.</summary>
    int orderId;

    public Action<AbstractItemAnimationContainer, AbstractAnimationStep>? OnStepStarted { get; set; }
    public Action<AbstractItemAnimationContainer, AbstractAnimationStep>? OnAnimationStopped { get; set; }

    public bool Active { get => SpecialSettings.Active; set => SpecialSettings.Active = value; }
    public bool PauseOrStopDependents => SpecialSettings.PauseOrStopDependents;
    public bool IsPlaying { get; private protected set; }

    /// <summary>Since its container prepared the tree.</summary>
    public bool HasBeenStarted { get; private set; }

    /// <summary>The step that plays this one; none for the root.</summary>
    public AbstractAnimationStep? Parent { get; private set; }
    public AbstractItemAnimationContainer Container { get; private set; } = null!;

    /// <summary>What the step moves.</summary>
    public Transform Transform { get; private set; } = null!;

    protected RandomWrapper RandomWrapper => Container.RandomWrapper;

    // ------------------------------------------------------------------ what a kind of step decides

    protected abstract void OnStartAnimation();

    /// <param name="rest">What the step did not need of the time.</param>
    /// <returns>Whether it goes on.</returns>
    protected abstract bool UpdateAnimation(float delta, out float rest);

    protected virtual void OnStopAnimation() { }

    public virtual IReadOnlyList<AbstractAnimationStep> Children => [];
    public virtual float CurrentTime => consumed;
    public virtual bool IsIndeterminableLength => false;

    /// <summary>Of several containers with one synchronisation id only the first plays it.</summary>
    public virtual bool UseOnlyFirstInstance => false;

    /// <summary>Asks whoever plays the step to end.</summary>
    public virtual bool ShouldAnimationStop => false;

    /// <summary>The step starts things that live on without it: containers, particles, animators.</summary>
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

    /// <summary>The container has finished. Unlike a stop, this tells nobody.</summary>
    public virtual void OnSetInactive() => IsPlaying = false;

    /// <summary>Where the step flies, looks or sends things.</summary>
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
        // Its first picture shows at once, and what takes no time has ended when this returns.
        Animate(0, out _);
    }

    /// <summary>
    /// The update sees the time that was consumed before this call; the delta counts from the next one on. A step thus shows its last
    /// picture one tick after its time is up, and hands on exactly what was left over: chains of steps stay in time with each other.
    /// </summary>
    internal bool Animate(float delta, out float rest)
    {
        rest = delta;
        if (!IsPlaying || !Active) return false;
        if (DoActionOnTargetLost(dontPlayInterruptAnimation: false)) IsPlaying = false;
        else
        {
            bool runs = UpdateAnimation(delta, out rest);
            // What it has done may have ended the whole container.
            IsPlaying &= runs;
            consumed += delta - rest;
            if (IsPlaying) return true;
        }
        InformAnimationStopped();
        // Whoever heard of the end may have started it again.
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

    /// <returns>The target is gone, and the step shall not go on.</returns>
    bool DoActionOnTargetLost(bool dontPlayInterruptAnimation)
    {
        var action = OnTargetLost;
        if (action == SpecialSettings.ActionOnTargetLost.DoNothing || Container.IsPlayingInterruptAnimation) return false;
        if (TargetManager.IsTargetOrGroupRegistered(TargetId)) return false;
        if (action != SpecialSettings.ActionOnTargetLost.NextStep)
            Container.Stop(action == SpecialSettings.ActionOnTargetLost.StopWithDependents, dontPlayInterruptAnimation);
        return true;
    }

    // ------------------------------------------------------------------ chance

    // Most steps leave nothing to it, and the first draw makes a large thing.

    protected Vector3 GetEffectiveValue(Vector3 baseValue, Vector3 randomValue) =>
        randomValue == Vector3.Zero ? baseValue : baseValue + RandomWrapper.Range(Vector3.Zero, randomValue);

    protected float GetEffectiveValue(float baseValue, float randomValue) =>
        randomValue == 0 ? baseValue : baseValue + (float)(RandomWrapper.NextDouble() * randomValue);

    // ------------------------------------------------------------------ the tree below, the step itself first

    /// <summary>Also looks below steps that are switched off.</summary>
    public void All<T>(Action<T> action, bool alsoInactive = false) where T : AbstractAnimationStep =>
        All<T, Action<T>>(action, static (step, action) => action(step), alsoInactive);

    /// <summary>With a static action it takes no memory.</summary>
    public void All<T, TState>(TState state, Action<T, TState> action, bool alsoInactive = false) where T : AbstractAnimationStep
    {
        if (this is T step && (Active || alsoInactive)) action(step, state);
        // Asked for only now: the action may have changed them.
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
