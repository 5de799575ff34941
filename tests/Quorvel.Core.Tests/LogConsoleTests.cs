using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Quorvel.Core.Tests;

public sealed class LogConsoleTests : IDisposable
{
    const string Settings = """
        {
          "StackTraceRenderer": { "Type": "Custom", "IndentFrames": false },
          "LoggerCategories": [ { "CategoryName": "Game", "TagSettingsEntries": [
            { "TagName": "Boot", "Warning": true, "Error": true },
            { "TagName": "Ui" } ] } ]
        }
        """;

    readonly Host host = new();

    public void Dispose() => CoreLogger.RemoveAllHandlers();

    [Fact]
    public void The_settings_name_a_tag_and_choose_its_levels_and_its_trace()
    {
        host.Settings = Settings;
        CoreLoggerInstaller.InstallBindings(host);

        CoreLogger.Warning(LoggerGame.Game_Boot, "{0} braces }");
        CoreLogger.Info(LoggerGame.Game_Boot, "off");
        CoreLogger.ErrorFormat(LoggerGame.Game_Ui, null, "off");

        var line = Assert.Single(host.Lines).Split(Environment.NewLine);
        Assert.Equal("Warning: [Game][Boot] {0} braces }", line[0]);
        Assert.StartsWith("CoreLogger.Warning(", line[1]);
        Assert.StartsWith($"{nameof(LogConsoleTests)}.{nameof(The_settings_name_a_tag_and_choose_its_levels_and_its_trace)}():", line[2]);
        Assert.DoesNotContain(LogType.Log, host.TracedByEngine);
        Assert.Contains(LogType.Exception, host.TracedByEngine);
    }

    [Fact]
    public void Without_settings_all_lines_are_shown_without_prefixes()
    {
        CoreLoggerInstaller.InstallBindings(host);
        CoreLoggerInstaller.InstallBindings(host);

        CoreLogger.Log(LoggerGame.Game_Boot, null);
        CoreLogger.ErrorFormat(LoggerGame.Game_Boot, null, "{0} of {1}", 1.5, "2");
        CoreLogger.ErrorFormat(LoggerGame.Game_Boot, null, "{2} is not there", 1);
        host.LogHandler.LogFormat(LogType.Assert, null, "from the {0}", "engine");
        host.LogHandler.LogException(new InvalidOperationException("broken"), null);

        Assert.Equal(["Log: Null", "Error: 1.5 of 2", "Error: from the engine", "Exception: broken"], host.Lines);
    }

    [Theory]
    [InlineData("""{ "StackTraceRenderer": "Pretty" }""", "'Pretty' is not a stack trace renderer")]
    [InlineData("""{ "LoggerCategories": [ { "CategoryName": "Game", "TagSettingsEntries": [ { "TagName": "Ui" }, { "TagName": "Ui" } ] } ] }""", "Game_Ui")]
    public void Invalid_settings_are_reported_and_no_lines_are_lost(string settings, string slip)
    {
        host.Settings = settings;
        CoreLoggerInstaller.InstallBindings(host);

        CoreLogger.Info(LoggerGame.Game_Boot, "still there");

        Assert.Equal(2, host.Lines.Count);
        Assert.Contains(slip, host.Lines[0]);
        Assert.Equal("Log: still there", host.Lines[1]);
    }

    [Fact]
    public void The_remote_log_gets_every_line_and_an_invalid_address_is_reported()
    {
        host.RemoteLoggerAddress = "my computer";
        CoreLoggerInstaller.InstallBindings(host);
        Assert.Contains("'my computer' is not a valid address", Assert.Single(host.Lines));

        // The port is fixed, so each test process listens on a loopback address of its own.
        var address = new IPAddress([127, 1, (byte)(Environment.ProcessId >> 8), (byte)Environment.ProcessId]);
        host.RemoteLoggerAddress = address.ToString();
        using var reader = new UdpClient(new IPEndPoint(address, 6666)) { Client = { ReceiveTimeout = 5000 } };
        using var remote = new RemoteLogger();
        CoreLogger.AddHandler(remote);

        CoreLogger.Info(LoggerGame.Game_Boot, "hello");
        CoreLogger.WarningFormat(LoggerGame.Game_Boot, null, "{1}", 1);
        remote.Checkpoint("Loaded", 33);

        IPEndPoint? sender = null;
        string Receive() => Encoding.UTF8.GetString(reader.Receive(ref sender));
        Assert.Matches(@"^\[\d\d:\d\d:\d\d\.\d{3}:f7\] \[INFO\] Game_Boot hello$", Receive());
        Assert.EndsWith(" [WARNING] Game_Boot {1}", Receive());
        Assert.Equal("Checkpoint: Loaded at: 1500 dev: Test version: 1.0 mem: 0 cpu: 0 fps: 4 frame: 7 frametime: 33", Receive());
    }

    sealed class Host : ILoggerHost, ILogHandler
    {
        public Host() => LogHandler = this;

        public List<string> Lines { get; } = [];
        public HashSet<LogType> TracedByEngine { get; } = [.. Enum.GetValues<LogType>()];
        public string? Settings { get; set; }

        public ILogHandler DefaultLogHandler => this;
        public ILogHandler LogHandler { get; set; }
        public int FrameCount => 7;
        public double SecondsSinceStart => 1.5;
        public float LastFrameSeconds => 0.25f;
        public string Platform => "Test";
        public string Version => "1.0";
        public string RemoteLoggerAddress { get; set; } = "";

        public string? ReadResource(string path) => path == "OrraCore/Settings/Logger/LoggerSettings" ? Settings : null;

        public void SetStackTraceEnabled(LogType logType, bool isEnabled) => TracedByEngine.Remove(logType);

        public void LogFormat(LogType logType, object? context, string format, params object?[] args) =>
            Lines.Add($"{logType}: {string.Format(format, args)}");

        public void LogException(Exception exception, object? context) => Lines.Add($"Exception: {exception.Message}");
    }
}
