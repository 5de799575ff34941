using System.Globalization;
using System.Text;

namespace Quorvel.Core;

/// <summary>Writes lines to the engine's console: [Category][Tag], the message, and the stack trace that the settings ask for.</summary>
public sealed class CoreLoggerConsoleHandler : ICoreLoggerHandlerVerbose, ICoreLoggerHandlerLog, ICoreLoggerHandlerInfo,
    ICoreLoggerHandlerWarning, ICoreLoggerHandlerError, ICoreLoggerHandlerException
{
    [ThreadStatic]
    static StringBuilder? reused;

    readonly ILogHandler console;

    public CoreLoggerConsoleHandler(ILoggerHost host)
    {
        LoggerSettings.LoadOrCreateInstance().StackTraceRenderer.Initialize(host);

        // Bypasses the redirect, which would send this handler's own lines back to it.
        console = host.LogHandler is CoreLoggerEngineRedirect ? host.DefaultLogHandler : host.LogHandler;
        CoreLoggerEngineRedirect.Enable(host);
    }

    public bool IsWanted(LogLevel level, LogTag tag) => GetSettings(tag).IsEnabled(level);

    public void Verbose(LogTag tag, string? message, object? context) => Write(LogLevel.Verbose, nameof(Verbose), tag, message, context);
    public void Log(LogTag tag, string? message, object? context) => Write(LogLevel.Log, nameof(Log), tag, message, context);
    public void Info(LogTag tag, string? message, object? context) => Write(LogLevel.Info, nameof(Info), tag, message, context);
    public void Warning(LogTag tag, string? message, object? context) => Write(LogLevel.Warning, nameof(Warning), tag, message, context);
    public void Error(LogTag tag, string? message, object? context) => Write(LogLevel.Error, nameof(Error), tag, message, context);

    public void VerboseFormat(LogTag tag, object? context, string format, params object?[] args) =>
        WriteFormat(LogLevel.Verbose, nameof(VerboseFormat), tag, context, format, args);

    public void LogFormat(LogTag tag, object? context, string format, params object?[] args) =>
        WriteFormat(LogLevel.Log, nameof(LogFormat), tag, context, format, args);

    public void InfoFormat(LogTag tag, object? context, string format, params object?[] args) =>
        WriteFormat(LogLevel.Info, nameof(InfoFormat), tag, context, format, args);

    public void WarningFormat(LogTag tag, object? context, string format, params object?[] args) =>
        WriteFormat(LogLevel.Warning, nameof(WarningFormat), tag, context, format, args);

    public void ErrorFormat(LogTag tag, object? context, string format, params object?[] args) =>
        WriteFormat(LogLevel.Error, nameof(ErrorFormat), tag, context, format, args);

    public void Exception(LogTag tag, Exception exception, object? context)
    {
        try
        {
            if (IsWanted(LogLevel.Exception, tag))
                console.LogException(exception, context);
        }
        catch (Exception failure)
        {
            ReportFailure(LogType.Error, $"Error logging Exception message with tag '{tag}'.\n{failure.Message}");
        }
    }

    static TagSettings GetSettings(LogTag tag) =>
        LoggerSettings.LoadOrCreateInstance().CachedTagSettings.GetValueOrDefault(tag.Name, TagSettings.Default);

    void WriteFormat(LogLevel level, string entryPoint, LogTag tag, object? context, string format, object?[] args)
    {
        if (args is null)
            throw new ArgumentNullException(nameof(args), "The args array must not be null.");

        Write(level, entryPoint, tag, format, context, args);
    }

    void Write(LogLevel level, string entryPoint, LogTag tag, string? message, object? context, object?[]? args = null)
    {
        try
        {
            var settings = GetSettings(tag);
            if (!settings.IsEnabled(level))
                return;

            // Formatted before the shared builder is cleared: an argument's ToString may log a line itself.
            var text = args is null || message is null ? message ?? "Null" : string.Format(CultureInfo.InvariantCulture, message, args);
            var line = (reused ??= new StringBuilder()).Clear();
            if (settings.CategoryName.Length > 0)
                line.Append('[').Append(settings.CategoryName).Append(']');
            if (settings.TagName.Length > 0)
                line.Append('[').Append(settings.TagName).Append(']');
            if (line.Length > 0)
                line.Append(' ');
            line.Append(text);

            var logType = level switch
            {
                LogLevel.Warning => LogType.Warning,
                LogLevel.Error => LogType.Error,
                _ => LogType.Log,
            };
            LoggerSettings.LoadOrCreateInstance().StackTraceRenderer.Render(logType, line);

            // Passed as an argument, since the message or the trace may contain braces.
            console.LogFormat(logType, context, "{0}", line.ToString());
        }
        catch (Exception failure)
        {
            ReportFailure(LogType.Warning, $"Failed to log {entryPoint} message with tag '{tag}' and message '{message}'.\n{failure}");
        }
    }

    /// <summary>Silent while engine lines are redirected here: a failing report could trigger another one, endlessly.</summary>
    void ReportFailure(LogType logType, string report)
    {
        if (!CoreLoggerEngineRedirect.IsEnabled)
            console.LogFormat(logType, null, "{0}", report);
    }
}
