namespace Quorvel.Core;

/// <summary>The kinds of line that the engine's console knows.</summary>
public enum LogType
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}

/// <summary>Writes lines somewhere: the engine's own writes them to its console.</summary>
public interface ILogHandler
{
    void LogFormat(LogType logType, object? context, string format, params object?[] args);
    void LogException(Exception exception, object? context);
}

/// <summary>The engine, as far as the logger needs it.</summary>
public interface ILoggerHost
{
    ILogHandler DefaultLogHandler { get; }

    /// <summary>What the engine's and its libraries' own lines go through.</summary>
    ILogHandler LogHandler { get; set; }

    /// <summary>Whether the engine ends lines of this kind with a stack trace of its own.</summary>
    void SetStackTraceEnabled(LogType logType, bool isEnabled);

    /// <summary>A text that is packed with the game; null when there is none.</summary>
    string? ReadResource(string path);

    /// <summary>May fail off the main thread.</summary>
    int FrameCount { get; }

    double SecondsSinceStart { get; }
    float LastFrameSeconds { get; }
    string Platform { get; }
    string Version { get; }

    /// <summary>The address to which a developer has the log sent. It is kept between starts; empty: nowhere.</summary>
    string RemoteLoggerAddress { get; set; }
}
