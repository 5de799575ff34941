using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

public enum Severity { Verbose = 0, Normal = 1, Warning = 2, Error = 3 }

/// <summary>What the module has to say. Nothing verbose is ever written.</summary>
public interface ILogger
{
    /// <summary>The message as it is.</summary>
    void Log(string message, Severity severity);

    /// <summary>With the frame and the counts of the pool.</summary>
    void Log(string message, string message2, Severity severity);

    /// <summary>Also says which object it is about.</summary>
    /// <param name="dump">With all that is below the object.</param>
    void Log(string message, SceneObject? sceneObject, Severity severity, AbstractItemAnimationContainer? container, bool dump);
}

/// <summary>The short forms.</summary>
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
/// Writes to the engine's log. Every line tells how many instances the pool has given away and holds: where these numbers disagree,
/// something leaks, and the line becomes an error that lists them.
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
