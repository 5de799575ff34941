using System.Diagnostics;
using System.Globalization;

namespace Quorvel.Engine;

public static partial class Diagnostics
{
    /// <summary>The number of frames over which times are averaged.</summary>
    const int AveragedFrames = 60;

    static readonly Dictionary<string, Func<double>> counters = [];
    static readonly Dictionary<string, Timing> timings = [];
    static long allocatedBefore, allocatedInFrame;

    /// <summary>The physical memory used by the process.</summary>
    public static long ReservedBytes => Environment.WorkingSet;

    /// <summary>The managed memory, including objects that haven't been collected yet.</summary>
    public static long AllocatedBytes => GC.GetTotalMemory(false);

    /// <summary>
    /// The value of a counter, or null if it doesn't exist. The engine has Frame, Animation, Particles, Drawing (all in
    /// milliseconds), Objects, Components, Routines, Allocations, and those that other systems add.
    /// </summary>
    public static double? Counter(string name) => counters.TryGetValue(name, out var read) ? read() : null;

    /// <summary>The value of a counter as text, or "n/a" if it doesn't exist.</summary>
    public static string Show(string counter, string format = "0") =>
        Counter(counter)?.ToString(format, CultureInfo.InvariantCulture) ?? "n/a";

    public static void AddCounter(string name, Func<double> read) => counters[name] = read;

    /// <summary>Measures the time until it is disposed. The counter of that name returns the milliseconds per frame.</summary>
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
