namespace Quorvel.Core;

/// <summary>
/// A sink for log lines of those levels whose interfaces it implements. The context of a line is the object that it is about, if
/// any, such as a scene object or a message.
/// </summary>
public interface ICoreLoggerHandlerBase
{
    /// <summary>False lets callers skip formatting a message that would be dropped.</summary>
    bool IsWanted(LogLevel level, LogTag tag) => true;
}

public interface ICoreLoggerHandlerVerbose : ICoreLoggerHandlerBase
{
    void Verbose(LogTag tag, string? message, object? context);
    void VerboseFormat(LogTag tag, object? context, string format, params object?[] args);
}

public interface ICoreLoggerHandlerLog : ICoreLoggerHandlerBase
{
    void Log(LogTag tag, string? message, object? context);
    void LogFormat(LogTag tag, object? context, string format, params object?[] args);
}

public interface ICoreLoggerHandlerInfo : ICoreLoggerHandlerBase
{
    void Info(LogTag tag, string? message, object? context);
    void InfoFormat(LogTag tag, object? context, string format, params object?[] args);
}

public interface ICoreLoggerHandlerWarning : ICoreLoggerHandlerBase
{
    void Warning(LogTag tag, string? message, object? context);
    void WarningFormat(LogTag tag, object? context, string format, params object?[] args);
}

public interface ICoreLoggerHandlerError : ICoreLoggerHandlerBase
{
    void Error(LogTag tag, string? message, object? context);
    void ErrorFormat(LogTag tag, object? context, string format, params object?[] args);
}

public interface ICoreLoggerHandlerException : ICoreLoggerHandlerBase
{
    void Exception(LogTag tag, Exception exception, object? context);
}
