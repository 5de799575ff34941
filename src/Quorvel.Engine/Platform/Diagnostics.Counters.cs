using System.Diagnostics;
using System.Globalization;

namespace Quorvel.Engine;

public static partial class Diagnostics
{
    /// <summary>Times are averages over so many frames.</summary>
    const int AveragedFrames = 60;

    static readonly Dictionary<string, Func<double>> counters = [];
    static readonly Dictionary<string, Timing> timings = [];
    static long allocatedBefore, allocatedInFrame;

    /// <summary>All memory that the process holds.</summary>
    public static long ReservedBytes => Environment.WorkingSet;

    /// <summary>Memory of living and not yet collected objects.</summary>
    public static long AllocatedBytes => GC.GetTotalMemory(false);

    /// <summary>
    /// Null where nobody counts that. The engine's: Frame, Animation, Particles, Drawing (milliseconds), Objects, Components, Routines,
    /// Allocations, and what drawing adds.
    /// </summary>
    public static double? Counter(string name) => counters.TryGetValue(name, out var read) ? read() : null;

    /// <summary>The counter as a text, "n/a" where nobody counts that.</summary>
    public static string Show(string counter, string format = "0") =>
        Counter(counter)?.ToString(format, CultureInfo.InvariantCulture) ?? "n/a";

    public static void AddCounter(string name, Func<double> read) => counters[name] = read;

    /// <summary>Measures until it is disposed; the counter of that name tells the milliseconds in a frame.</summary>
    public static TimedScope Scope(string name) => new(timings.GetValueOrDefault(name) ?? AddTiming(name));

    static Timing AddTiming(string name)
    {
        var timing = timings[name] = new();
        AddCounter(name, () => timing.Average);
        return timing;
    }

    internal static void EndFrame()
    {
        foreach (var t in timings.Values) t.EndFrame();
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        allocatedInFrame = allocated - allocatedBefore;
        allocatedBefore = allocated;
    }

    static void ResetCounters()
    {
        counters.Clear();
        timings.Clear();
        AddCounter("Objects", () => ComponentClass.OfKind(typeof(Transform)).Sum(c => c.Living.Count));
        AddCounter("Components", () => ComponentClass.OfKind(typeof(Component)).Sum(c => c.Living.Count));
        AddCounter("Routines", () => Routines.Count);
        AddCounter("Allocations", () => allocatedInFrame);
    }

    internal sealed class Timing
    {
        readonly long[] frames = new long[AveragedFrames];
        int count;
        internal long Ticks;

        internal double Average => count == 0 ? 0 : frames.Sum() * 1000.0 / Stopwatch.Frequency / Math.Min(count, AveragedFrames);

        internal void EndFrame()
        {
            frames[count++ % AveragedFrames] = Ticks;
            Ticks = 0;
        }
    }
}
