using System.Diagnostics;
using Quorvel.Core;

namespace Quorvel.Performance;

public enum Performance
{
    Performance_Checkpoint = 0,
    Performance_Duration = 1,
    Performance_FrameTime = 2,
}

/// <summary>Logs how long something took: <c>using (new TimeTracker("Boards").Auto())</c>.</summary>
public readonly struct TimeTracker(string identifier)
{
    readonly Stopwatch watch = new();

    public void Begin() => watch.Start();

    public void End()
    {
        watch.Stop();
        CoreLogger.Log(Performance.Performance_Duration, $"{identifier} Took: {Convert.ToInt32(watch.Elapsed.TotalMilliseconds)}ms");
    }

    public Scope Auto()
    {
        Begin();
        return new(this);
    }

    public readonly struct Scope(TimeTracker tracker) : IDisposable
    {
        public void Dispose() => tracker.End();
    }
}
