using Quorvel.ErrorTracking;

namespace Quorvel.Debug;

/// <summary>Logs errors for testing.</summary>
[DebugCategory("Debug - ErrorTracking")]
public sealed class DebugErrorTracking : DebugCustomOptions<DebugErrorTracking>
{
    [DebugEntry("Log ErrorTracking Message")]
    public void LogErrorTrackingMessage() => ErrorTrackingHelper.LogErrorTrackingTestMessage();

    [DebugEntry("Log ErrorTracking Exception")]
    public void LogErrorTrackingException() => ErrorTrackingHelper.LogErrorTrackingTestException();

    [DebugEntry("Log Error")]
    public void LogError() => ErrorTrackingHelper.LogTestError();
}
