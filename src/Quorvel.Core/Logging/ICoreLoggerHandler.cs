namespace Quorvel.Core;

/// <summary>
/// Where log lines go. A sink takes part in the levels whose interfaces it implements. The context is the thing that a line is
/// about, when there is one: a scene object, a message.
/// </summary>
public interface ICoreLoggerHandlerBase
{
    /// <summary>False spares the caller the making of a text that would be dropped.</summary>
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
