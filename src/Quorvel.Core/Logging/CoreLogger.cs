using System.Runtime.CompilerServices;

namespace Quorvel.Core;

/// <summary>
/// The game's logger. Passes each line to all sinks of its level, in the order in which they were added. Interpolated messages are
/// only formatted if a sink wants the line.
/// </summary>
public static class CoreLogger
{
    public enum LoggerCoreLogger
    {
        CoreLogger_General = 0,
    }

    static readonly LogTag General = LogTag.Of(LoggerCoreLogger.CoreLogger_General);

    public static void Verbose<TTag>(TTag tag, string? message, object? context = null) where TTag : struct, Enum =>
        Verbose(LogTag.Of(tag), message, context);

    public static void Verbose<TTag>(
        TTag tag,
        [InterpolatedStringHandlerArgument(nameof(tag))] ref LogText<LogLevels.Verbose, TTag> message,
        object? context = null)
        where TTag : struct, Enum
    {
        if (message.IsWanted)
            Verbose(LogTag.Of(tag), message.Take(), context);
    }

    public static void VerboseFormat<TTag>(TTag tag, object? context, string format, params object?[] args) where TTag : struct, Enum
    {
        foreach (var handler in Sinks<ICoreLoggerHandlerVerbose>.All)
            handler.VerboseFormat(LogTag.Of(tag), context, format, args);
    }

    public static void Log<TTag>(TTag tag, string? message, object? context = null) where TTag : struct, Enum =>
        Log(LogTag.Of(tag), message, context);

    public static void Log<TTag>(
        TTag tag,
        [InterpolatedStringHandlerArgument(nameof(tag))] ref LogText<LogLevels.Log, TTag> message,
        object? context = null)
        where TTag : struct, Enum
    {
        if (message.IsWanted)
            Log(LogTag.Of(tag), message.Take(), context);
    }

    public static void LogFormat<TTag>(TTag tag, object? context, string format, params object?[] args) where TTag : struct, Enum
    {
        foreach (var handler in Sinks<ICoreLoggerHandlerLog>.All)
            handler.LogFormat(LogTag.Of(tag), context, format, args);
    }

    public static void Info<TTag>(TTag tag, string? message, object? context = null) where TTag : struct, Enum =>
        Info(LogTag.Of(tag), message, context);

    public static void Info<TTag>(
        TTag tag,
        [InterpolatedStringHandlerArgument(nameof(tag))] ref LogText<LogLevels.Info, TTag> message,
        object? context = null)
        where TTag : struct, Enum
    {
        if (message.IsWanted)
            Info(LogTag.Of(tag), message.Take(), context);
    }

    public static void InfoFormat<TTag>(TTag tag, object? context, string format, params object?[] args) where TTag : struct, Enum
    {
        foreach (var handler in Sinks<ICoreLoggerHandlerInfo>.All)
            handler.InfoFormat(LogTag.Of(tag), context, format, args);
    }

    public static void Warning<TTag>(TTag tag, string? message, object? context = null) where TTag : struct, Enum =>
        Warning(LogTag.Of(tag), message, context);

    public static void Warning<TTag>(
        TTag tag,
        [InterpolatedStringHandlerArgument(nameof(tag))] ref LogText<LogLevels.Warning, TTag> message,
        object? context = null)
        where TTag : struct, Enum
    {
        if (message.IsWanted)
            Warning(LogTag.Of(tag), message.Take(), context);
    }

    public static void WarningFormat<TTag>(TTag tag, object? context, string format, params object?[] args) where TTag : struct, Enum
    {
        foreach (var handler in Sinks<ICoreLoggerHandlerWarning>.All)
            handler.WarningFormat(LogTag.Of(tag), context, format, args);
    }

    public static void Error<TTag>(TTag tag, string? message, object? context = null) where TTag : struct, Enum =>
        Error(LogTag.Of(tag), message, context);

    public static void Error<TTag>(
        TTag tag,
        [InterpolatedStringHandlerArgument(nameof(tag))] ref LogText<LogLevels.Error, TTag> message,
        object? context = null)
        where TTag : struct, Enum
    {
        if (message.IsWanted)
            Error(LogTag.Of(tag), message.Take(), context);
    }

    public static void ErrorFormat<TTag>(TTag tag, object? context, string format, params object?[] args) where TTag : struct, Enum
    {
        foreach (var handler in Sinks<ICoreLoggerHandlerError>.All)
            handler.ErrorFormat(LogTag.Of(tag), context, format, args);
    }

    public static void Exception<TTag>(TTag tag, Exception exception, object? context = null) where TTag : struct, Enum =>
        Exception(LogTag.Of(tag), exception, context);

    public static void Log(string? message, object? context = null) => Log(General, message, context);
    public static void Info(string? message, object? context = null) => Info(General, message, context);
    public static void Warning(string? message, object? context = null) => Warning(General, message, context);
    public static void Error(string? message, object? context = null) => Error(General, message, context);
    public static void Exception(Exception exception, object? context = null) => Exception(General, exception, context);

    /// <summary>A no-op: verbose lines need a tag.</summary>
    public static void Verbose(string? message, object? context = null)
    {
    }

    /// <summary>Adds the sink to every level that it implements, except those that already have a sink of the same class.</summary>
    public static bool AddHandler(ICoreLoggerHandlerBase handler) =>
        AddPartialHandler(handler as ICoreLoggerHandlerVerbose)
        | AddPartialHandler(handler as ICoreLoggerHandlerLog)
        | AddPartialHandler(handler as ICoreLoggerHandlerInfo)
        | AddPartialHandler(handler as ICoreLoggerHandlerWarning)
        | AddPartialHandler(handler as ICoreLoggerHandlerError)
        | AddPartialHandler(handler as ICoreLoggerHandlerException);

    public static bool AddPartialHandler<TLevelHandler>(TLevelHandler? handler) where TLevelHandler : class, ICoreLoggerHandlerBase =>
        handler is not null && Sinks<TLevelHandler>.Add(handler);

    public static bool RemoveHandler(ICoreLoggerHandlerBase handler) => RemoveHandler(handler.GetType());

    public static bool RemoveHandler(Type handlerType) =>
        Sinks<ICoreLoggerHandlerVerbose>.Remove(handlerType)
        | Sinks<ICoreLoggerHandlerLog>.Remove(handlerType)
        | Sinks<ICoreLoggerHandlerInfo>.Remove(handlerType)
        | Sinks<ICoreLoggerHandlerWarning>.Remove(handlerType)
        | Sinks<ICoreLoggerHandlerError>.Remove(handlerType)
        | Sinks<ICoreLoggerHandlerException>.Remove(handlerType);

    public static void RemoveAllHandlers()
    {
        Sinks<ICoreLoggerHandlerVerbose>.All = [];
        Sinks<ICoreLoggerHandlerLog>.All = [];
        Sinks<ICoreLoggerHandlerInfo>.All = [];
        Sinks<ICoreLoggerHandlerWarning>.All = [];
        Sinks<ICoreLoggerHandlerError>.All = [];
        Sinks<ICoreLoggerHandlerException>.All = [];
    }

    /// <summary>Whether any sink accepts such a line. Check this before costly work done only for logging.</summary>
    public static bool IsWanted(LogLevel level, LogTag tag) => level switch
    {
        LogLevel.Verbose => Sinks<ICoreLoggerHandlerVerbose>.AnyWants(level, tag),
        LogLevel.Log => Sinks<ICoreLoggerHandlerLog>.AnyWants(level, tag),
        LogLevel.Info => Sinks<ICoreLoggerHandlerInfo>.AnyWants(level, tag),
        LogLevel.Warning => Sinks<ICoreLoggerHandlerWarning>.AnyWants(level, tag),
        LogLevel.Error => Sinks<ICoreLoggerHandlerError>.AnyWants(level, tag),
        LogLevel.Exception => Sinks<ICoreLoggerHandlerException>.AnyWants(level, tag),
        _ => throw new ArgumentOutOfRangeException(nameof(level), level, null),
    };

    internal static void Verbose(LogTag tag, string? message, object? context)
    {
        foreach (var handler in Sinks<ICoreLoggerHandlerVerbose>.All)
            handler.Verbose(tag, message, context);
    }

    internal static void Log(LogTag tag, string? message, object? context)
    {
        foreach (var handler in Sinks<ICoreLoggerHandlerLog>.All)
            handler.Log(tag, message, context);
    }

    internal static void Info(LogTag tag, string? message, object? context)
    {
        foreach (var handler in Sinks<ICoreLoggerHandlerInfo>.All)
            handler.Info(tag, message, context);
    }

    internal static void Warning(LogTag tag, string? message, object? context)
    {
        foreach (var handler in Sinks<ICoreLoggerHandlerWarning>.All)
            handler.Warning(tag, message, context);
    }

    internal static void Error(LogTag tag, string? message, object? context)
    {
        foreach (var handler in Sinks<ICoreLoggerHandlerError>.All)
            handler.Error(tag, message, context);
    }

    internal static void Exception(LogTag tag, Exception exception, object? context)
    {
        foreach (var handler in Sinks<ICoreLoggerHandlerException>.All)
            handler.Exception(tag, exception, context);
    }

    /// <summary>The sinks of one level. The array is replaced, never modified: any thread may be iterating it.</summary>
    static class Sinks<THandler> where THandler : class, ICoreLoggerHandlerBase
    {
        public static volatile THandler[] All = [];

        public static bool Add(THandler handler)
        {
            if (Array.Exists(All, other => other.GetType() == handler.GetType()))
                return false;

            All = [.. All, handler];
            return true;
        }

        public static bool Remove(Type handlerType)
        {
            var kept = Array.FindAll(All, handler => handler.GetType() != handlerType);
            var isFound = kept.Length < All.Length;
            All = kept;
            return isFound;
        }

        public static bool AnyWants(LogLevel level, LogTag tag)
        {
            foreach (var handler in All)
            {
                if (handler.IsWanted(level, tag))
                    return true;
            }

            return false;
        }
    }
}
