using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.ErrorTracking;

public enum ErrorTrackingLoggerTags
{
    ModuleIntegration_ErrorTracking = 0,
}

/// <summary>Errors on purpose: developers see whether they arrive.</summary>
public static class ErrorTrackingHelper
{
    /// <summary>For services that also count plain messages. Ours hears of errors only: nothing to send.</summary>
    public static void LogErrorTrackingTestMessage()
    {
    }

    /// <summary>One exception that is handled, and one that is not.</summary>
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
