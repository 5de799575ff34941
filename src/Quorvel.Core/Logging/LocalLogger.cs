using System.Runtime.CompilerServices;

namespace Quorvel.Core;

/// <summary>A logger with a fixed tag, for services that log a lot.</summary>
public sealed class LocalLogger(Enum tag)
{
    internal LogTag Tag { get; } = LogTag.Of(tag);

    public void Error(string? message) => CoreLogger.Error(Tag, message, null);

    public void Error([InterpolatedStringHandlerArgument("")] ref LogText<LogLevels.Error, LocalLogger> message)
    {
        if (message.IsWanted)
            Error(message.Take());
    }

    public void Warning(string? message) => CoreLogger.Warning(Tag, message, null);

    public void Warning([InterpolatedStringHandlerArgument("")] ref LogText<LogLevels.Warning, LocalLogger> message)
    {
        if (message.IsWanted)
            Warning(message.Take());
    }

    public void Info(string? message) => CoreLogger.Info(Tag, message, null);

    public void Info([InterpolatedStringHandlerArgument("")] ref LogText<LogLevels.Info, LocalLogger> message)
    {
        if (message.IsWanted)
            Info(message.Take());
    }

    public void Log(string? message) => CoreLogger.Log(Tag, message, null);

    public void Log([InterpolatedStringHandlerArgument("")] ref LogText<LogLevels.Log, LocalLogger> message)
    {
        if (message.IsWanted)
            Log(message.Take());
    }

    /// <summary>A no-op: the game logs nothing at this level.</summary>
    public void Verbose(string? message)
    {
    }
}
