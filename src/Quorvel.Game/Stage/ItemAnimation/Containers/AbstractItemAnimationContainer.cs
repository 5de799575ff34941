using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>What a container does when its target is gone. Steps can override it.</summary>
public enum ActionOnTargetLost { DoNothing = 0, Stop = 1, StopWithDependents = 2 }

public enum ActionOnFinish { None = 0, Hide = 1, Destroy = 2, Pool = 3 }

/// <summary>Custom data attached to a container by the code that plays it.</summary>
public interface IUserData;

/// <summary>
/// Plays a tree of steps on its object, for example to fly a reward to its counter, or to animate a projectile or a hero. A second tree can play when
/// it is interrupted. Also decides what happens to the object at the end.
/// </summary>
public abstract class AbstractItemAnimationContainer : AbstractIdentifiableItem
{
    /// <summary>The steps already played for each synchronisation id.</summary>
    static readonly Dictionary<long, HashSet<int>> animationsDone = [];

    [Authored] float speedMultiplier = 1;
    float durationMultiplier;

    /// <summary>The tree being played: <see cref="Animation"/> or <see cref="OptionalInterruptAnim"/>.</summary>
    AbstractAnimationStep? current;
    bool isPlaying, isPaused, isActive, inSilentDestroy;
    bool isInterruptPending, stopDependentsInInterrupt, forceStopDependentsInInterrupt;
    Transform? explicitTransform;
    TargetItem? targetItem;
    List<Renderer>? renderers;
    List<ParticleSystem>? particleSystems;
    List<Animator>? animators;

    /// <summary>Only valid while a tree is being prepared.</summary>
    int preparedSteps;
    bool needsSynchronizationId;

    /// <summary>Plays automatically whenever the container becomes active.</summary>
    [Authored] public bool AutoPlay { get; set; }

    /// <summary>Selects the synchronisation id for <see cref="AutoPlay"/>. Only used by trees with a <see cref="Synchronize"/> step.</summary>
    [Authored] public SynchronizationIdSettings SynchronizationIdSetting { get; set; }
    [Authored] public int ExplicitSynchronizationId { get; set; } = Synchronization.Invalid;

    [Authored] public ActionOnTargetLost OnTargetLost { get; set; }
    [Authored] public AbstractAnimationStep Animation { get; set; } = new Sequence();

    /// <summary>Played when the animation is stopped, so that it doesn't end abruptly.</summary>
    [Authored] public AbstractAnimationStep? OptionalInterruptAnim { get; set; }

    /// <summary>The amount that a counting target adds when this item arrives.</summary>
    [Authored] public int OptionalAmount { get; set; }
    [Authored] public ActionOnFinish ActionOnFinish { get; set; } = ActionOnFinish.Pool;

    /// <summary>Called when the container becomes active; <see cref="CleanUpFn"/> when it becomes inactive.</summary>
    [Authored] public ActionList<AbstractItemAnimationContainer> InitializeFn { get; private set; } = new();
    [Authored] public ActionList<AbstractItemAnimationContainer> CleanUpFn { get; private set; } = new();

    /// <summary>
    /// Called at the end, with the synchronisation id. Pooled containers keep this callback, so set it whenever you take one from the pool, or the
    /// previous user's is called.
    /// </summary>
    public Action<AbstractItemAnimationContainer, int>? OnFinishFn { get; set; }

    public AbstractItemAnimationContainer? Parent { get; internal set; }
    public List<AbstractItemAnimationContainer> Children { get; } = [];
    public IUserData? Data { get; set; }
    public RandomWrapper RandomWrapper { get; } = new();
    public int SynchronizationId { get; private set; }

    /// <summary>The container is in the pool, or will be in the next frame.</summary>
    public bool IsPooled { get; internal set; }

    /// <summary>The step that spawned this container, until the pool hands it out again.</summary>
    internal AbstractSpawn? SpawnedBy { get; set; }
    public bool InEnable { get; private set; }
    public bool InDisable { get; private set; }
    public bool InEnableOrDisable => InEnable || InDisable;
    public bool IsPlaying => current is { IsPlaying: true };
    public bool IsPlayingInterruptAnimation { get; private set; }

    /// <summary>The application is quitting: stopping and pausing have no effect any more.</summary>
    protected bool IsQuitting { get; private set; }

    /// <summary>The transform that the steps animate: the container's own, unless another one is set.</summary>
    public new Transform Transform
    {
        get => explicitTransform ?? base.Transform;
        set => explicitTransform = value == base.Transform ? null : value;
    }

    public float SpeedMultiplier
    {
        get => speedMultiplier;
        set => (speedMultiplier, durationMultiplier) = (value, 1 / value);
    }

    /// <summary>The inverse of <see cref="SpeedMultiplier"/>. Steps apply it at every update, so changes also affect running steps.</summary>
    public float DurationMultiplier
    {
        get => durationMultiplier;
        set => (speedMultiplier, durationMultiplier) = (1 / value, value);
    }

    public bool Paused { get => GetPaused(); set => SetPaused(value, pauseDependents: true); }

    /// <summary>Always false for invalid and manual ids.</summary>
    public bool IsTargetLost => !TargetId.IsInvalid && !TargetId.IsManual && !TargetManager.IsTargetOrGroupRegistered(TargetId);

    /// <summary>A <see cref="None"/> step counts as no animation.</summary>
    public bool HasInterruptAnimation => OptionalInterruptAnim is not (null or None);

    // Cached, because the objects below don't change while an instance is pooled.
    public List<Renderer> Renderers => renderers ??= FindAllBelow<Renderer>();
    public List<ParticleSystem> ParticleSystems => particleSystems ??= FindAllBelow<ParticleSystem>();
    public List<Animator> Animators => animators ??= FindAllBelow<Animator>();

    public bool Visible
    {
        get => Renderers is [{ Enabled: true }, ..];
        set
        {
            foreach (var r in Renderers) r.Enabled = value;
        }
    }

    /// <summary>Follows the enabled state, except for containers that stay enabled in the pool: the pool sets it for them.</summary>
    public bool Active
    {
        get => isActive;
        set
        {
            isActive = value;
            if (value) SetActive();
            else SetInactive();
        }
    }

    protected abstract void OnPlay();
    protected virtual void OnStop() { }
    protected virtual void OnDestroySilent() { }

    // ------------------------------------------------------------------ activation and destruction

    protected override void OnCreated()
    {
        if (ItemAnimationConfig.Instance.PoolMode != PoolMode.Active) return;
        targetItem = Get<TargetItem>();
        Parent = base.Transform.Parent?.Owner.Find<AbstractItemAnimationContainer>(Search.Parents, inactive: true);
        Parent?.Children.Add(this);
    }

    protected override void OnEnabled()
    {
        InEnable = true;
        Active = true;
        InEnable = false;
    }

    protected override void OnDisabled()
    {
        if (inSilentDestroy) return;
        InDisable = true;
        Active = false;
        InDisable = false;
    }

    protected override void OnDestroyed() => ItemAnimationObjectPool.Instance.Forget(this);
    protected override void OnAppQuit() => IsQuitting = true;

    void SetActive()
    {
        PrepareActivePoolingIfNecessary(true);
        durationMultiplier = 1 / speedMultiplier;
        InitializeFn.Invoke(this);
        if (AutoPlay) Play(FindAutoPlayId());
    }

    void SetInactive()
    {
        PrepareActivePoolingIfNecessary(false);
        SetStepsInactive();
        FinishAnimation();
        CleanUpFn.Invoke(this);
    }

    int FindAutoPlayId() => Animation.GetFirst<Synchronize>() == null
        ? Synchronization.Invalid
        : Synchronization.GetIdBySetting(SynchronizationIdSetting, this, ExplicitSynchronizationId);

    /// <summary>Disables components of instances that stay active in the pool, so that they neither move nor serve as targets there.</summary>
    void PrepareActivePoolingIfNecessary(bool on)
    {
        var config = ItemAnimationConfig.Instance;
        if (config.PoolMode == PoolMode.Inactive) return;
        if (config.AutoDisableTargetItem && targetItem.IsAlive()) targetItem!.Enabled = on;
        if (config.AutoDisableAnimators)
            foreach (var a in Animators) a.Enabled = on;
        if (config.AutoDisableParticleSystems)
            foreach (var p in ParticleSystems)
                if (!on) p.Stop();
                else if (p.PlayOnAwake) p.Play();
        foreach (var child in Children) child.Active = on;
    }

    /// <summary>Destroys the object without calling <see cref="OnFinishFn"/> or playing the interrupt animation.</summary>
    public void DestroySilent()
    {
        if (!this.IsAlive()) return;
        inSilentDestroy = true;
        OnDestroySilent();
        base.Transform.SetParent(null);
        ItemAnimationServices.LoadManager.ReleaseInstance(Owner);
    }

    public void ReleaseChildContainer(IEnumerable<AbstractItemAnimationContainer> childContainers)
    {
        foreach (var child in childContainers)
        {
            Children.Remove(child);
            Destroy(child.Owner);
        }
        (renderers, particleSystems, animators) = (null, null, null);
    }

    // ------------------------------------------------------------------ playing

    /// <param name="synchronizationId">Shared by containers that wait for each other; -1 for none.</param>
    public void Play(int synchronizationId = Synchronization.Invalid)
    {
        if (IsPooled)
        {
            ItemAnimationServices.Logger.LogError(
                "Attempt to play an animation which is currently pooled. Please get from pool prior to playing", Owner);
            return;
        }
        if (!IsActiveAndEnabled)
        {
            ItemAnimationServices.Logger.LogError(
                "The animation is disabled or its object is inactive: make it visible before you play it. "
                + $"AbstractItemAnimationContainer.enabled:{Enabled} activeSelf:{Owner.ActiveSelf} "
                + $"activeInHierarchy:{Owner.ActiveInHierarchy} parent:'{Transform.Parent?.Owner.Name ?? "<null>"}'", Owner);
            return;
        }
        if (isPlaying) return;

        SynchronizationId = synchronizationId;
        isPaused = isInterruptPending = IsPlayingInterruptAnimation = false;
        isPlaying = true;
        Start(Animation);
    }

    void Start(AbstractAnimationStep tree)
    {
        current = tree;
        (preparedSteps, needsSynchronizationId) = (0, false);
        tree.All<AbstractAnimationStep, AbstractItemAnimationContainer>(this, static (step, container) => container.Prepare(step));
        if (needsSynchronizationId && !Synchronization.IsValid(SynchronizationId))
        {
            Diagnostics.Error(
                "Animation needs a synchronization (contains 'Synchronize' steps or has 'Only First Instance' set),"
                + "but was started with an invalid synchronization ID. Please supply a valid synchronization ID.", Owner);
            SynchronizationId = Synchronization.Next;
        }
        tree.Play(Transform, null);
        // Without its target, the animation may have finished already. Subscribing now would leave it on the ticker for ever.
        if (isPlaying) OnPlay();
        UpdateAnimation(0);
    }

    void Prepare(AbstractAnimationStep step)
    {
        step.OnSetActive(this, TargetId, preparedSteps++);
        step.SetNotStarted();
        needsSynchronizationId |= step is Synchronize || step.UseOnlyFirstInstance;
    }

    void SetStepsInactive() => current?.All<AbstractAnimationStep, int>(0, static (step, _) => step.OnSetInactive());

    /// <summary>Advances the animation. The time is never scaled: speed changes act on the steps' durations, including those of running steps.</summary>
    public void UpdateAnimation(float delta)
    {
        if (isPaused || !isPlaying) return;
        using var measured = ItemAnimationProfiler.Update_Auto;
        SwitchToInterruptIfNecessary();
        if (!current!.Animate(delta, out _) || current is { Active: true, ShouldAnimationStop: true }) FinishAnimation();
    }

    /// <summary>
    /// A stopped animation switches to the interrupt animation only at its next update. Items stopped in the same frame thus leave together, and a
    /// callback may stop the container that is calling it.
    /// </summary>
    void SwitchToInterruptIfNecessary()
    {
        if (!isInterruptPending) return;
        if (!HasInterruptAnimation || current == OptionalInterruptAnim)
        {
            Stop(stopDependents: true, forceStop: true);
            return;
        }
        current!.Stop();
        if (stopDependentsInInterrupt) StopDependents(forceStopDependentsInInterrupt);
        SetStepsInactive();
        (IsPlayingInterruptAnimation, isInterruptPending) = (true, false);
        Start(OptionalInterruptAnim!);
    }

    /// <summary>Stops the animation, after playing the interrupt animation if there is one.</summary>
    /// <param name="stopDependents">Also stop what the steps have started.</param>
    /// <param name="forceStop">Stop immediately, without the interrupt animation.</param>
    public void Stop(bool stopDependents, bool forceStop)
    {
        SetPaused(false, stopDependents);
        if (!isPlaying || IsQuitting) return;
        if (!forceStop && TrySetInterruptPending(stopDependents, forceStop: false)) return;
        if (stopDependents) StopDependents(forceStop);
        FinishAnimation();
    }

    public bool TrySetInterruptPending(bool stopDependents, bool forceStop)
    {
        if (IsPlayingInterruptAnimation || !HasInterruptAnimation) return false;
        (stopDependentsInInterrupt, forceStopDependentsInInterrupt, isInterruptPending) = (stopDependents, forceStop, true);
        return true;
    }

    public void StopDependents(bool forceStop) => current?.All<AbstractAnimationStep, bool>(forceStop, static (step, forceStop) =>
    {
        if (MayTellDependents(step)) step.OnStopDependents(forceStop);
    });

    void PauseDependents(bool paused) => current?.All<AbstractAnimationStep, bool>(paused, static (step, paused) =>
    {
        if (MayTellDependents(step)) step.OnPauseDependents(paused);
    });

    static bool MayTellDependents(AbstractAnimationStep step) =>
        step is { HasBeenStarted: true, HasDependents: true, PauseOrStopDependents: true };

    void FinishAnimation()
    {
        if (!isPlaying) return;
        isPlaying = false;
        OnStop();
        int id = SynchronizationId;
        OnFinishFn?.Invoke(this, id);
        SetStepsInactive();
        animationsDone.Remove(id);
        switch (ActionOnFinish)
        {
            case ActionOnFinish.Hide: Owner.SetActive(false); break;
            case ActionOnFinish.Destroy: ItemAnimationServices.LoadManager.ReleaseInstance(Owner); break;
            case ActionOnFinish.Pool: ItemAnimationObjectPool.Instance.Release(this, releaseImmediately: false); break;
        }
    }

    protected virtual bool GetPaused() => IsPlaying && isPaused;

    public virtual void SetPaused(bool paused, bool pauseDependents)
    {
        if (!isPlaying || IsQuitting) return;
        isPaused = paused;
        if (pauseDependents) PauseDependents(paused);
    }

    /// <summary>Among the containers with the same synchronisation id, only the first to reach a step plays it, until one of them has finished.</summary>
    /// <returns>True if another container has already played the step.</returns>
    internal bool CheckAndSetAnimationDone(int orderId)
    {
        if (!animationsDone.TryGetValue(SynchronizationId, out var done)) animationsDone[SynchronizationId] = done = [];
        return !done.Add(orderId);
    }

    protected override void OnTargetIdChanged()
    {
        Animation.All<AbstractPlayContainer, TargetId>(TargetId, static (step, id) => step.TargetId = id);
        OptionalInterruptAnim?.All<AbstractPlayContainer, TargetId>(TargetId, static (step, id) => step.TargetId = id);
    }

    List<T> FindAllBelow<T>() where T : class
    {
        List<T> all = [];
        FindAll(all, inactive: true);
        return all;
    }

    [OnEngineStart]
    internal static void Reset() => animationsDone.Clear();
}
