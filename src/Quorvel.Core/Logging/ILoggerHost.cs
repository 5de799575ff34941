namespace Quorvel.Core;

/// <summary>The line types of the engine's log.</summary>
public enum LogType
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}

/// <summary>Writes log lines; the engine's own handler writes them to its console.</summary>
public interface ILogHandler
{
    void LogFormat(LogType logType, object? context, string format, params object?[] args);
    void LogException(Exception exception, object? context);
}

/// <summary>What the logger needs from the engine.</summary>
public interface ILoggerHost
{
    ILogHandler DefaultLogHandler { get; }

    /// <summary>Receives the lines of the engine and its libraries.</summary>
    ILogHandler LogHandler { get; set; }

    /// <summary>Sets whether the engine appends its own stack trace to lines of this type.</summary>
    void SetStackTraceEnabled(LogType logType, bool isEnabled);

    /// <summary>The text of a resource packed with the game, or null if there is none.</summary>
    string? ReadResource(string path);

    /// <summary>May throw when read from another thread than the main one.</summary>
    int FrameCount { get; }

    double SecondsSinceStart { get; }
    float LastFrameSeconds { get; }
    string Platform { get; }
    string Version { get; }

    /// <summary>The address that receives the remote log; empty disables it. Persisted between starts.</summary>
    string RemoteLoggerAddress { get; set; }
}
