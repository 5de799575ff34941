using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Logging;

/// <summary>Sends the log lines of both the game and the engine to the same handlers.</summary>
public sealed class LoggerInstaller : Installer
{
    // Tests run several games in one process; each must not log to its predecessor's handlers.
    [OnEngineStart]
    internal static void Reset() => CoreLogger.RemoveAllHandlers();

    public override void InstallBindings(Binder b)
    {
        // Only errors and asserts get stack traces. Set these first: the logger's settings may choose its own traces, which switches these off.
        Diagnostics.SetStackTrace(LogKind.Error, on: true);
        Diagnostics.SetStackTrace(LogKind.Assert, on: true);
        CoreLoggerInstaller.InstallBindings(new EngineLoggerHost());
        CoreLoggerService.InitializeOnLoad();
    }
}
