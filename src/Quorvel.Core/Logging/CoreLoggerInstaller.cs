namespace Quorvel.Core;

public static class CoreLoggerInstaller
{
    /// <summary>The running engine, or null in tools and tests without one.</summary>
    public static ILoggerHost? Host { get; private set; }

    /// <summary>Installs the sinks, and redirects the lines of the engine and its libraries to them.</summary>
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
            // A mistyped address must not keep the game from starting.
            CoreLogger.Error(CoreLogger.LoggerCoreLogger.CoreLogger_General, $"No remote logging: '{RemoteLogger.GetLoggerIP()}' is not a valid address. {failure.Message}");
        }
    }
}
