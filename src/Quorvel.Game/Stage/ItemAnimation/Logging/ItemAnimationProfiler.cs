using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>
/// Measures the time spent in the module. Nested scopes are counted once, and a reverse scope excludes code that doesn't belong to the module. The
/// engine's counters of these names contain the milliseconds per frame.
/// </summary>
static class ItemAnimationProfiler
{
    public const string Update_Name = "ItemAnimation.UpdateAnimation";
    public const string PoolGet_Name = "ItemAnimation.Get";
    public const string PoolRelease_Name = "ItemAnimation.Release";

    static readonly ItemAnimationProfilerAutoCounter update = new(Update_Name), poolGet = new(PoolGet_Name), poolRelease = new(PoolRelease_Name);

    public static ItemAnimationProfilerAuto Update_Auto => new(update, reverse: false);
    public static ItemAnimationProfilerAuto Update_ReverseAuto => new(update, reverse: true);
    public static ItemAnimationProfilerAuto PoolGet_Auto => new(poolGet, reverse: false);
    public static ItemAnimationProfilerAuto PoolRelease_Auto => new(poolRelease, reverse: false);
}

/// <summary>Measures while more normal scopes than reverse scopes are open.</summary>
sealed class ItemAnimationProfilerAutoCounter(string name)
{
    TimedScope clock;

    public int Counter { get; private set; }

    public void Increment()
    {
        if (++Counter == 1) clock = Diagnostics.Scope(name);
    }

    public void Decrement()
    {
        if (--Counter == 0) clock.Dispose();
    }
}

readonly struct ItemAnimationProfilerAuto : IDisposable
{
    readonly ItemAnimationProfilerAutoCounter autoCounter;
    readonly bool reverse;

    public ItemAnimationProfilerAuto(ItemAnimationProfilerAutoCounter autoCounter, bool reverse)
    {
        (this.autoCounter, this.reverse) = (autoCounter, reverse);
        if (reverse) autoCounter.Decrement();
        else autoCounter.Increment();
    }

    public void Dispose()
    {
        if (reverse) autoCounter.Increment();
        else autoCounter.Decrement();
    }
}
