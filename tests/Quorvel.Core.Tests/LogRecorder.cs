namespace Quorvel.Core.Tests;

/// <summary>A sink that records its lines.</summary>
sealed class LogRecorder : ICoreLoggerHandlerInfo, ICoreLoggerHandlerWarning, ICoreLoggerHandlerError, ICoreLoggerHandlerException, IDisposable
{
    public LogRecorder() => CoreLogger.AddHandler(this);

    public List<string> Lines { get; } = [];
    public Predicate<LogLevel> Wants { get; init; } = _ => true;

    public bool IsWanted(LogLevel level, LogTag tag) => Wants(level);

    public void Info(LogTag tag, string? message, object? context) => Lines.Add($"Info {tag}: {message}");
    public void InfoFormat(LogTag tag, object? context, string format, params object?[] args) => Info(tag, string.Format(format, args), context);
    public void Warning(LogTag tag, string? message, object? context) => Lines.Add($"Warning {tag}: {message}");
    public void WarningFormat(LogTag tag, object? context, string format, params object?[] args) => Warning(tag, string.Format(format, args), context);
    public void Error(LogTag tag, string? message, object? context) => Lines.Add($"Error {tag}: {message}");
    public void ErrorFormat(LogTag tag, object? context, string format, params object?[] args) => Error(tag, string.Format(format, args), context);
    public void Exception(LogTag tag, Exception exception, object? context) => Lines.Add($"Exception {tag}: {exception.Message}");

    public void Dispose() => CoreLogger.RemoveHandler(this);
}
