using System.Diagnostics;

namespace Quorvel.Engine;

public readonly struct TimedScope : IDisposable
{
    readonly Diagnostics.Timing timing;
    readonly long start = Stopwatch.GetTimestamp();

    internal TimedScope(Diagnostics.Timing timing) => this.timing = timing;

    public void Dispose() => timing.Ticks += Stopwatch.GetTimestamp() - start;
}
