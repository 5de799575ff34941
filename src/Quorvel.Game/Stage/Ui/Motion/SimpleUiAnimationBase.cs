using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>
/// Animates a rectangle along curves. An animation and its slaves share one timeline: forwards, each waits for its own delay and those of its
/// masters; backwards, the order is reversed.
/// </summary>
public abstract class SimpleUiAnimationBase : UiBehaviour, IUiPresenterAnimation
{
    float currentTime;
    float forwardsDelay, backwardsDelay;
    float completeDuration, completeBackwardsDuration;
    bool hideAfterPlay, isMaster, isSlave, isInitialized, isStartCalled, isRepeating;

    /// <summary>The rectangle to animate. By default that of this object.</summary>
    [Authored] public RectTransform? Target { get; set; }
    [Authored] public bool AutoStart { get; set; }

    /// <summary>Show the first pose when enabled.</summary>
    [Authored] public bool SetOnStart { get; set; } = true;
    [Authored] public bool Repeat { get; set; }

    /// <summary>Play this animation when the view opens and closes.</summary>
    [Authored] public bool SupportCoreViews { get; set; }
    [Authored] public float Duration { get; set; } = 1;
    [Authored] public float Delay { get; set; }
    [Authored] public List<SimpleUiAnimationBase> SlaveAnimations { get; private set; } = [];

    /// <summary>Played forwards instead of playing this one backwards.</summary>
    [Authored] public SimpleUiAnimationBase? BackwardsAnimation { get; set; }

    public Action? OnAnimationFinished { get; set; }
    public Action? OnAnimationFinishedOnce { get; set; }
    public bool IsPlaying { get; private set; }
    protected bool Backwards { get; private set; }

    protected virtual bool AnimationValid => true;

    /// <summary>Called once, before the animation is first used.</summary>
    protected virtual void OnInitAnimate() { }

    /// <summary>Called when the delay has passed.</summary>
    protected virtual void OnStartAnimate() { }

    protected virtual void OnAnimate(float normalizedTime) { }

    [AuthoredAction]
    public void Play(bool backwards = false)
    {
        hideAfterPlay = false;
        ArrangeTimeline();
        Stop(recursive: true, reset: true);
        Start(backwards, Repeat, asMaster: true);
    }

    public void Stop(bool reset) => Stop(isMaster, reset);

    public void Rewind(bool toEnd = false)
    {
        Stop(reset: true);
        ShowPose(toEnd ? 1 : 0);
    }

    [AuthoredAction]
    public void Show()
    {
        Target!.Owner.SetActive(true);
        Play();
    }

    [AuthoredAction]
    public void Hide()
    {
        Play(backwards: true);
        hideAfterPlay = true;
    }

    public virtual void PlayOpenAnimation(Action onComplete) => PlayForView(backwards: false, onComplete);
    public virtual void PlayCloseAnimation(Action onComplete) => PlayForView(backwards: true, onComplete);

    void PlayForView(bool backwards, Action onComplete)
    {
        if (!SupportCoreViews)
        {
            onComplete();
            return;
        }
        OnAnimationFinishedOnce = onComplete;
        Play(backwards);
    }

    void ArrangeTimeline()
    {
        var (forwards, backwards) = MeasureGroup(0);
        SetGroupDurations(forwards, backwards);
    }

    (float Forwards, float Backwards) MeasureGroup(float delay)
    {
        delay += Delay;
        forwardsDelay = delay;
        float ownBackwards = BackwardsAnimation is null ? Duration : BackwardsAnimation.MeasureGroup(0).Forwards;
        var (forwards, backwards) = (delay + Duration, delay + ownBackwards);
        foreach (var slave in SlaveAnimations)
        {
            var (slaveForwards, slaveBackwards) = slave.MeasureGroup(delay);
            forwards = MathF.Max(forwards, slaveForwards);
            backwards = MathF.Max(backwards, slaveBackwards);
        }
        return (forwards, backwards);
    }

    void SetGroupDurations(float forwards, float backwards)
    {
        completeDuration = forwards;
        completeBackwardsDuration = backwards;
        backwardsDelay = backwards - forwardsDelay - Duration;
        foreach (var slave in SlaveAnimations)
            slave.SetGroupDurations(forwards, backwards);
    }

    void Start(bool backwards, bool repeat, bool asMaster)
    {
        (Backwards, isRepeating, isMaster, isSlave) = (backwards, repeat, asMaster, !asMaster);
        Initialize();
        IsPlaying = true;
        isStartCalled = false;
        currentTime = 0;
        if (backwards && BackwardsAnimation is not null)
        {
            BackwardsAnimation.Play();
            return;
        }
        OnAnimate(backwards ? 1 : 0);
        foreach (var slave in SlaveAnimations)
            slave.Start(backwards, repeat, asMaster: false);
    }

    void Initialize()
    {
        if (isInitialized)
            return;
        isInitialized = true;
        OnInitAnimate();
    }

    void Stop(bool recursive, bool reset)
    {
        Initialize();
        if (BackwardsAnimation is not null)
            BackwardsAnimation.Stop(recursive, reset);
        else if (reset)
            OnAnimate(0);
        IsPlaying = false;
        if (!recursive)
            return;
        foreach (var slave in SlaveAnimations)
            slave.Stop(recursive, reset);
    }

    void ShowPose(float normalizedTime)
    {
        OnAnimate(normalizedTime);
        foreach (var slave in SlaveAnimations)
            slave.ShowPose(normalizedTime);
    }

    protected override void OnUpdate(float dt)
    {
        if (IsPlaying && AnimationValid)
            Advance(dt);
    }

    void Advance(float dt)
    {
        if (Backwards && BackwardsAnimation is not null)
        {
            BackwardsAnimation.Advance(dt);
            if (!BackwardsAnimation.IsPlaying)
                Finish();
            return;
        }

        currentTime += dt;
        var (delay, complete) = Backwards ? (backwardsDelay, completeBackwardsDuration) : (forwardsDelay, completeDuration);
        if (currentTime < delay)
            return;
        if (!isStartCalled)
        {
            isStartCalled = true;
            OnStartAnimate();
        }
        if (Duration <= 0)
        {
            Finish();
            return;
        }

        float t = Math.Clamp((currentTime - delay) / Duration, 0, 1);
        OnAnimate(Backwards ? 1 - t : t);
        if (currentTime < complete)
            return;
        if (!isRepeating)
        {
            Finish();
            return;
        }
        currentTime %= complete;
        OnAnimate(Backwards ? 1 : 0);
        isStartCalled = false;
    }

    void Finish()
    {
        isStartCalled = false;
        IsPlaying = false;
        if (hideAfterPlay)
        {
            hideAfterPlay = false;
            Target!.Owner.SetActive(false);
        }
        OnAnimationFinished?.Invoke();
        var once = OnAnimationFinishedOnce;
        OnAnimationFinishedOnce = null;
        once?.Invoke();
    }

    protected override void OnCreated() => Target ??= Rect;

    protected override void OnEnabled()
    {
        if (isSlave)
            return;
        Stop(isMaster, reset: true);
        if (SetOnStart)
            Rewind();
        if (AutoStart)
            Play();
    }

    protected override void OnDisabled()
    {
        if (!isSlave)
            Stop(isMaster, reset: true);
    }
}
