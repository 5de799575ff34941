using System.Collections;
using System.Text.RegularExpressions;
using Quorvel.Application;
using Quorvel.Engine;

namespace Quorvel.Performance;

/// <summary>Samples how busy the frames of a battle are.</summary>
public interface IPerformanceTrackingService
{
    void TrackBattlePerformance(bool isLoading);
    void StopBattleTracking();

    /// <summary>The game begins to move to another state.</summary>
    void CaptureStateChangeInvokeTime();
    bool IsPerformanceCoroutineRunning { get; }
}

/// <remarks>Nobody receives the figures in this build, so no installer binds it.</remarks>
public sealed partial class PerformanceTrackingService(ICoroutineService coroutines) : IPerformanceTrackingService, IDisposable
{
    /// <summary>Seconds. The first one still belongs to the loading.</summary>
    const float PerformanceTrackingWaitTime = 1, PerformanceTrackingDuration = 3;

    Routine? measurement;
    double accumulatedFrameTime;

    public bool IsPerformanceCoroutineRunning => measurement is { IsRunning: true };

    /// <summary>Whole percent of the last sample in which the game worked instead of waiting for the next frame.</summary>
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
