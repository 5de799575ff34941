namespace Quorvel.Core;

/// <summary>Replaces the engine's log handler, so that the lines of the engine and its libraries reach all sinks too.</summary>
public sealed class CoreLoggerEngineRedirect : ILogHandler
{
    public static bool IsEnabled { get; private set; }

    public static void Enable(ILoggerHost host)
    {
        IsEnabled = true;
        host.LogHandler = new CoreLoggerEngineRedirect();
    }

    public static void Disable(ILoggerHost host)
    {
        IsEnabled = false;
        host.LogHandler = host.DefaultLogHandler;
    }

    public void LogFormat(LogType logType, object? context, string format, params object?[] args)
    {
        switch (logType)
        {
            case LogType.Warning:
                CoreLogger.WarningFormat(EngineRedirectCategory.Engine_Debug, context, format, args);
                break;
            case LogType.Log:
                CoreLogger.LogFormat(EngineRedirectCategory.Engine_Debug, context, format, args);
                break;
            case LogType.Error or LogType.Assert or LogType.Exception:
                CoreLogger.ErrorFormat(EngineRedirectCategory.Engine_Debug, context, format, args);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(logType), logType, null);
        }
    }

    public void LogException(Exception exception, object? context) =>
        CoreLogger.Exception(EngineRedirectCategory.Engine_Debug, exception, context);
}
