using System.Collections;
using System.Text.RegularExpressions;
using Quorvel.Application;
using Quorvel.Engine;

namespace Quorvel.Performance;

/// <summary>Measures how much of a battle's frame time is spent working.</summary>
public interface IPerformanceTrackingService
{
    void TrackBattlePerformance(bool isLoading);
    void StopBattleTracking();

    /// <summary>Call this when a change of game state begins.</summary>
    void CaptureStateChangeInvokeTime();
    bool IsPerformanceCoroutineRunning { get; }
}

/// <remarks>Not bound by any installer, because nothing in this build uses the results.</remarks>
public sealed partial class PerformanceTrackingService(ICoroutineService coroutines) : IPerformanceTrackingService, IDisposable
{
    /// <summary>In seconds. The wait skips the first second, which still belongs to loading.</summary>
    const float PerformanceTrackingWaitTime = 1, PerformanceTrackingDuration = 3;

    Routine? measurement;
    double accumulatedFrameTime;

    public bool IsPerformanceCoroutineRunning => measurement is { IsRunning: true };

    /// <summary>The percentage of the last sample that was spent working rather than waiting for the next frame.</summary>
    public int BusyShare { get; private set; }

    public bool IsFirstBattleStateLoading { get; private set; } = true;
    public double StateLoadingStartTime { get; private set; }

    public void TrackBattlePerformance(bool isLoading)
    {
        Dispose();
        measurement = coroutines.StartCoroutine(Measure());
    }

    public void StopBattleTracking()
    {
        Dispose();
        IsFirstBattleStateLoading = false;
    }

    public void CaptureStateChangeInvokeTime() => StateLoadingStartTime = Time.RealNow;

    public void Dispose() => coroutines.StopCoroutine(measurement);

    IEnumerator Measure()
    {
        yield return Wait.Seconds(PerformanceTrackingWaitTime);
        double start = Time.RealNow;
        accumulatedFrameTime = 0;
        var frames = coroutines.StartCoroutine(AccumulateFrameTime());
        try { yield return Wait.Seconds(PerformanceTrackingDuration); }
        finally { coroutines.StopCoroutine(frames); }
        BusyShare = (int)(accumulatedFrameTime / (Time.RealNow - start) * 100);
    }

    IEnumerator AccumulateFrameTime()
    {
        while (true)
        {
            double resumed = Time.RealNow;
            yield return Wait.EndOfFrame;
            accumulatedFrameTime += Time.RealNow - resumed;
            yield return null;
        }
    }

    /// <summary>"GameStatePerformance" becomes "game_state_performance".</summary>
    public static string ToSnakeCase(string text) => InnerCapital().Replace(text, "_$0").ToLowerInvariant();

    [GeneratedRegex(@"(?<!^)\p{Lu}")]
    private static partial Regex InnerCapital();
}
