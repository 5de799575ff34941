using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>
/// Measures the time spent in the module. What happens inside a measured part counts once; a reverse scope leaves out what belongs to
/// somebody else. The engine's counters of these names tell the milliseconds in a frame.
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

/// <summary>The clock runs as long as more scopes are open than reversed.</summary>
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
