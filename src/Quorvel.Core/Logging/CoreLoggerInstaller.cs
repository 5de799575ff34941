namespace Quorvel.Core;

public static class CoreLoggerInstaller
{
    /// <summary>The engine under the running game; null in tools and tests that have none.</summary>
    public static ILoggerHost? Host { get; private set; }

    /// <summary>From here on, all lines of the game, the engine and its libraries reach the same sinks.</summary>
    public static void InstallBindings(ILoggerHost host)
    {
        Host = host;
        LoggerSettings.Forget();
        CoreLogger.AddHandler(new CoreLoggerConsoleHandler(host));
        if (!RemoteLogger.IsEnabled())
            return;

        try
        {
            CoreLogger.AddHandler(new RemoteLogger());
        }
        catch (FormatException failure)
        {
            // Somebody mistyped an address: no reason to keep the game from starting.
            CoreLogger.Error(CoreLogger.LoggerCoreLogger.CoreLogger_General, $"No remote log: '{RemoteLogger.GetLoggerIP()}' is no address. {failure.Message}");
        }
    }
}
