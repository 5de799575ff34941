using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Logging;

/// <summary>From here on, lines of the game and of the engine go the same way.</summary>
public sealed class LoggerInstaller : Installer
{
    // Several games run one after another in the process of the tests: none writes into the log of the one before.
    [OnEngineStart]
    internal static void Reset() => CoreLogger.RemoveAllHandlers();

    public override void InstallBindings(Binder b)
    {
        // An error without its place is half a report; other lines stay short.
        // This comes first: the settings may choose traces of our own, which switch these off.
        Diagnostics.SetStackTrace(LogKind.Error, on: true);
        Diagnostics.SetStackTrace(LogKind.Assert, on: true);
        CoreLoggerInstaller.InstallBindings(new EngineLoggerHost());
        CoreLoggerService.InitializeOnLoad();
    }
}
