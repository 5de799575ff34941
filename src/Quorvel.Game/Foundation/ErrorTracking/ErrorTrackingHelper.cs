using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.ErrorTracking;

public enum ErrorTrackingLoggerTags
{
    ModuleIntegration_ErrorTracking = 0,
}

/// <summary>Raises errors on purpose, so that developers can check whether they are reported.</summary>
public static class ErrorTrackingHelper
{
    /// <summary>For trackers that also accept plain messages. The current one only takes errors, so this does nothing.</summary>
    public static void LogErrorTrackingTestMessage()
    {
    }

    /// <summary>Throws one handled and one unhandled exception.</summary>
    public static void LogErrorTrackingTestException()
    {
        try
        {
            throw new InvalidOperationException("Testing ErrorTracking handled exceptions");
        }
        catch (InvalidOperationException exception)
        {
            Diagnostics.Error(exception.Message);
        }
        throw new InvalidOperationException("Testing ErrorTracking unhandled exceptions");
    }

    public static void LogTestError() =>
        CoreLogger.Error(ErrorTrackingLoggerTags.ModuleIntegration_ErrorTracking, "Testing Error Log - ErrorTracking");
}
