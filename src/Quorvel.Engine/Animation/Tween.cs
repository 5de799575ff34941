using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Changes a value over time. It starts in the frame after its creation, ends with its target, and can be yielded by a routine.</summary>
public abstract class Tween : IWaitable
{
    internal EaseKind easeKind = EaseKind.OutQuad;
    internal Curve? curve;
    internal float overshoot = Easing.Overshoot, delay;
    internal int loops = 1;
    internal bool yoyo, isUnscaled;
    internal object? target;
    internal Action? update, complete, kill;

    readonly int madeIn = Time.Frame;
    double time;
    int cycle;
    bool hasBegun, isCompleting;

    private protected Tween() => Tweens.Add(this);

    /// <summary>Whether it has neither ended nor been killed.</summary>
    public bool IsActive { get; private set; } = true;

    /// <summary>Whether a sequence advances it.</summary>
    internal bool IsOwned { get; set; }

    /// <summary>Seconds of one loop.</summary>
    internal abstract float Duration { get; }
    internal double Total => loops < 0 ? double.PositiveInfinity : delay + (double)Duration * loops;

    bool IWaitable.KeepWaiting => IsActive;

    // ------------------------------------------------------------------ creation

    /// <summary>Calls back with each value on the way.</summary>
    public static Tween<T> Value<T>(T from, T to, float seconds, Action<T> set) where T : struct => new(() => from, set, to, seconds);

    /// <summary>Starts from the value that <paramref name="get"/> returns when the tween begins.</summary>
    public static Tween<T> To<T>(Func<T> get, Action<T> set, T to, float seconds) where T : struct => new(get, set, to, seconds);

    // ------------------------------------------------------------------ ending

    /// <summary>Jumps to the end and calls the OnComplete callbacks.</summary>
    public void Complete()
    {
        // The last update may call this again, or kill the tween.
        if (!IsActive || isCompleting) return;
        isCompleting = true;
        if (loops < 0) loops = cycle + 1;
        MoveTo(Total);
        if (IsActive) End(complete);
    }

    /// <summary>Stops the tween at its current value.</summary>
    /// <param name="complete">Jumps to the end first, as <see cref="Complete"/> does.</param>
    public void Kill(bool complete = false)
    {
        if (complete) Complete();
        else if (IsActive) End(kill);
    }

    /// <summary>Kills all tweens with this target, except those in sequences.</summary>
    public static void Kill(object target, bool complete = false) => Tweens.Kill(target, complete);

    void End(Action? tell)
    {
        IsActive = false;
        OnEnded();
        Notify(tell);
    }

    private protected virtual void OnEnded() { }

    /// <summary>Ends the tween together with its sequence, without callbacks.</summary>
    internal void EndSilently() => End(null);

    void Notify(Action? listeners)
    {
        if (listeners == null) return;
        try { listeners(); }
        catch (Exception e) { Diagnostics.Exception(e, target as EngineObject); }
    }

    // ------------------------------------------------------------------ progress

    internal void Step(float scaled, float unscaled)
    {
        if (IsOwned || madeIn == Time.Frame || !CheckTarget()) return;
        float seconds = isUnscaled ? unscaled : scaled;
        if (seconds <= 0) return;
        double end = Total;
        time = Math.Min(time + seconds, end);
        MoveTo(time);
        if (IsActive && time >= end) End(complete);
    }

    /// <summary>Shows the given time, which includes the delay and all loops. It can also go backwards, as sequences do.</summary>
    internal void MoveTo(double moment)
    {
        double running = moment - delay;
        if (running < 0 && !hasBegun || !CheckTarget()) return;
        try
        {
            if (!hasBegun) Begin();
            hasBegun = true;
            running = Math.Max(0, running);
            float length = Duration;
            int now = length <= 0 ? Math.Max(0, loops - 1) : (int)(running / length);
            if (loops > 0) now = Math.Min(now, loops - 1);
            // Each loop in between is played to its end, however long the frame was, so that callbacks there aren't lost.
            for (; cycle < now; cycle++)
            {
                Show(IsBackwards(cycle) ? 0 : length);
                if (!yoyo) Show(0);
            }
            cycle = now;
            float at = length <= 0 ? 0 : (float)Math.Min(running - (double)now * length, length);
            Show(IsBackwards(now) ? length - at : at);
        }
        catch (Exception e)
        {
            Diagnostics.Exception(e, target as EngineObject);
            End(kill);
            return;
        }
        Notify(update);
    }

    /// <summary>Kills the tween if its target has been destroyed. Returns whether it is still active.</summary>
    bool CheckTarget()
    {
        if (IsActive && target is EngineObject { IsDestroyed: true }) End(kill);
        return IsActive;
    }

    bool IsBackwards(int loop) => yoyo && loop % 2 == 1;

    private protected abstract void Begin();

    /// <param name="at">Seconds from the start of a loop.</param>
    private protected abstract void Show(float at);

    /// <summary>Called by the sequence instead of ending the tween, which is needed again in the next loop.</summary>
    internal void NotifyComplete()
    {
        if (IsActive) Notify(complete);
    }

    private protected float Eased(float x) => curve != null ? curve.Evaluate(x) : Easing.Get(easeKind, x, overshoot);
}

/// <inheritdoc/>
public sealed class Tween<T> : Tween where T : struct
{
    static readonly Func<T, T, float, T> blend = (Func<T, T, float, T>)Blends.For(typeof(T));

    readonly Func<T> get;
    readonly Action<T> set;
    readonly T to;
    T from;
    bool hasFrom;

    internal Tween(Func<T> get, Action<T> set, T to, float seconds) => (this.get, this.set, this.to, Duration) = (get, set, to, seconds);

    internal override float Duration { get; }

    /// <summary>Sets the initial value, and applies it at once.</summary>
    public Tween<T> From(T value)
    {
        (from, hasFrom) = (value, true);
        set(value);
        return this;
    }

    private protected override void Begin()
    {
        if (!hasFrom) from = get();
    }

    private protected override void Show(float at)
    {
        float t = Eased(Duration <= 0 ? 1 : at / Duration);
        // The end is exact, as a rounding error would show in the player's gold.
        set(t == 1 ? to : blend(from, to, t));
    }
}

/// <summary>Interpolation functions by type.</summary>
static class Blends
{
    static readonly Dictionary<Type, Delegate> all = new()
    {
        [typeof(float)] = (float a, float b, float t) => a + (b - a) * t,
        [typeof(double)] = (double a, double b, float t) => a + (b - a) * t,
        [typeof(int)] = (int a, int b, float t) => (int)Math.Round(a + ((double)b - a) * t),
        [typeof(long)] = (long a, long b, float t) => a + (long)Math.Round(((double)b - a) * t),
        [typeof(Vector2)] = (Vector2 a, Vector2 b, float t) => a + (b - a) * t,
        [typeof(Vector3)] = (Vector3 a, Vector3 b, float t) => a + (b - a) * t,
        [typeof(Vector4)] = (Vector4 a, Vector4 b, float t) => a + (b - a) * t,
        [typeof(Quaternion)] = Quaternion.Slerp,
        [typeof(Color)] = Color.Lerp
    };

    internal static Delegate For(Type type) =>
        all.TryGetValue(type, out var blend) ? blend : throw new NotSupportedException($"Cannot interpolate between values of type {type.Name}.");
}

/// <summary>All running tweens, oldest first.</summary>
static class Tweens
{
    static readonly List<Tween> running = [];

    internal static void Add(Tween t)
    {
        MainThread.Check();
        running.Add(t);
    }

    internal static void Kill(object target, bool complete)
    {
        // Without those that the callbacks start: an animation that starts over at its end would never end.
        int count = running.Count;
        for (int i = 0; i < count; i++)
            if (running[i].target == target && !running[i].IsOwned) running[i].Kill(complete);
    }

    internal static void Step(float scaled, float unscaled)
    {
        int count = running.Count;
        for (int i = 0; i < count; i++) running[i].Step(scaled, unscaled);
        running.RemoveAll(static t => !t.IsActive || t.IsOwned);
    }

    [OnEngineStart]
    internal static void Reset()
    {
        running.Clear();
        Diagnostics.AddCounter("Tweens", static () => running.Count);
    }
}
