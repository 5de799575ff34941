using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Logging;

/// <summary>Connects the logger to the engine.</summary>
sealed class EngineLoggerHost : ILoggerHost
{
    const string RemoteLoggerIP = "RemoteLoggerIP";

    static readonly ILogHandler console = new ConsoleHandler();
    ILogHandler logHandler = console;

    public ILogHandler DefaultLogHandler => console;

    public ILogHandler LogHandler
    {
        get => logHandler;
        set
        {
            logHandler = value;
            Diagnostics.Sink = (kind, text, context) => value.LogFormat(TypeOf(kind), context, "{0}", text);
            Diagnostics.ExceptionSink = (exception, context) => value.LogException(exception, context);
        }
    }

    public void SetStackTraceEnabled(LogType logType, bool isEnabled) => Diagnostics.SetStackTrace(KindOf(logType), isEnabled);

    public string? ReadResource(string path) => Packaged.Load<TextAsset>(path)?.Text;

    public int FrameCount => Time.Frame;
    public double SecondsSinceStart => Time.UnscaledNow;
    public float LastFrameSeconds => Time.UnscaledDelta;
    public string Platform => App.Info.Platform;
    public string Version => App.Version;

    public string RemoteLoggerAddress
    {
        get => Prefs.GetText(RemoteLoggerIP);
        set
        {
            Prefs.Set(RemoteLoggerIP, value);
            Prefs.Save();
        }
    }

    static LogType TypeOf(LogKind kind) => kind switch
    {
        LogKind.Log => LogType.Log,
        LogKind.Warning => LogType.Warning,
        LogKind.Error => LogType.Error,
        LogKind.Assert => LogType.Assert,
        _ => LogType.Exception,
    };

    static LogKind KindOf(LogType type) => type switch
    {
        LogType.Log => LogKind.Log,
        LogType.Warning => LogKind.Warning,
        LogType.Error => LogKind.Error,
        LogType.Assert => LogKind.Assert,
        _ => LogKind.Exception,
    };

    sealed class ConsoleHandler : ILogHandler
    {
        public void LogFormat(LogType logType, object? context, string format, params object?[] args) =>
            Diagnostics.Print(KindOf(logType), LogFormatting.Fill(format, args), context as EngineObject);

        public void LogException(Exception exception, object? context) =>
            Diagnostics.PrintException(exception, context as EngineObject);
    }
}
