using Quorvel.Core;
using Quorvel.Engine;
using static Quorvel.Core.LogFormatting;

namespace Quorvel.ErrorTracking;

/// <summary>Forwards the log to the error tracker: errors as exceptions, other lines as the messages that preceded them.</summary>
sealed class ErrorTrackingLoggerHandler(IErrorTrackingNetworkLogger errorTracking) : IInitializable,
    ICoreLoggerHandlerError, ICoreLoggerHandlerWarning, ICoreLoggerHandlerInfo, ICoreLoggerHandlerLog, ICoreLoggerHandlerVerbose
{
    public void Initialize() => CoreLogger.AddHandler(this);

    // Verbose lines would flood a report.
    public bool IsWanted(LogLevel level, LogTag tag) => level != LogLevel.Verbose && errorTracking.IsCollecting;
    public void Verbose(LogTag tag, string? message, object? context) { }
    public void VerboseFormat(LogTag tag, object? context, string format, params object?[] args) { }

    public void Log(LogTag tag, string? message, object? context) => Leave("D", tag, message);
    public void LogFormat(LogTag tag, object? context, string format, params object?[] args) => Leave("D", tag, Fill(format, args));
    public void Info(LogTag tag, string? message, object? context) => Leave("I", tag, message);
    public void InfoFormat(LogTag tag, object? context, string format, params object?[] args) => Leave("I", tag, Fill(format, args));
    public void Warning(LogTag tag, string? message, object? context) => Leave("W", tag, message);
    public void WarningFormat(LogTag tag, object? context, string format, params object?[] args) => Leave("W", tag, Fill(format, args));

    public void Error(LogTag tag, string? message, object? context) => errorTracking.LogException(new Exception(message));

    public void ErrorFormat(LogTag tag, object? context, string format, params object?[] args) =>
        errorTracking.LogException(new Exception(Fill(format, args)));

    void Leave(string kind, LogTag tag, string? message) => errorTracking.LogMessage($"{kind}: [{tag}] {message}");
}
