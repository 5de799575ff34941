using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

public enum Severity { Verbose = 0, Normal = 1, Warning = 2, Error = 3 }

/// <summary>The module's log. Verbose messages are discarded.</summary>
public interface ILogger
{
    /// <summary>Logs the message unchanged.</summary>
    void Log(string message, Severity severity);

    /// <summary>Adds the frame number and the pool's object counts.</summary>
    void Log(string message, string message2, Severity severity);

    /// <summary>Also adds the name and parent of the object concerned.</summary>
    /// <param name="dump">Also list the hierarchy below the object.</param>
    void Log(string message, SceneObject? sceneObject, Severity severity, AbstractItemAnimationContainer? container, bool dump);
}

/// <summary>Shorter overloads.</summary>
public static class LoggerExtensions
{
    extension(ILogger logger)
    {
        public void Log(string message, AbstractItemAnimationContainer? container, Severity severity = Severity.Normal, bool dump = false) =>
            logger.Log(message, container.Alive()?.Owner, severity, container, dump);

        public void Log(string message) => logger.Log(message, "", Severity.Normal);
        public void LogWarning(string message) => logger.Log(message, "", Severity.Warning);
        public void LogError(string message) => logger.Log(message, "", Severity.Error);

        public void LogWarning(string message, SceneObject? about) => logger.Log(message, about, Severity.Warning, null, false);
        public void LogError(string message, SceneObject? about) => logger.Log(message, about, Severity.Error, null, false);
        public void LogWarning(string message, AbstractItemAnimationContainer? about) => logger.Log(message, about, Severity.Warning);
        public void LogError(string message, AbstractItemAnimationContainer? about, bool dump = false) =>
            logger.Log(message, about, Severity.Error, dump);
    }
}

/// <summary>
/// Writes to the engine's log. Every line contains the pool's object counts. If the pooled objects and the children of the pool's root differ in
/// number, something leaks, and the line becomes an error that lists both.
/// </summary>
class Logger : ILogger
{
    public void Log(string message, Severity severity)
    {
        switch (severity)
        {
            case Severity.Verbose: break;
            case Severity.Warning: Diagnostics.Warning(message); break;
            case Severity.Error: Diagnostics.Error(message); break;
            default: Diagnostics.Log(message); break;
        }
    }

    public void Log(string message, string message2, Severity severity)
    {
        if (severity == Severity.Verbose) return;
        string line = LoggerUtils.BuildLogString(message, message2, ref severity);
        Log(line, severity);
    }

    public void Log(string message, SceneObject? sceneObject, Severity severity, AbstractItemAnimationContainer? container, bool dump)
    {
        if (severity == Severity.Verbose) return;
        const string Missing = "<null>";
        string details = $"'{sceneObject?.Name ?? Missing}', parent '{sceneObject?.Transform.Parent?.Owner.Name ?? Missing}'";
        if (container != null) details += $" {container.TargetId}";
        if (dump) details += "\n\n" + LoggerUtils.BuildHierarchyString(sceneObject);
        Log(message, details, severity);
    }
}
