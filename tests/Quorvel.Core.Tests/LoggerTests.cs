using System.Globalization;

namespace Quorvel.Core.Tests;

public class LoggerTests
{
    [Fact]
    public void Unwanted_lines_are_not_formatted_and_allocate_nothing()
    {
        using var log = new LogRecorder { Wants = level => level >= LogLevel.Error };
        var logger = new LocalLogger(LoggerGame.Game_Battle);
        var formatted = 0;
        int Count() => ++formatted;
        void LogAll()
        {
            CoreLogger.Warning(LoggerGame.Game_Battle, $"{Count()} units");
            logger.Info($"{Count():N0} units");
        }

        LogAll();
        Assert.Equal(0, Memory.TakenBy(1000, LogAll));
        Assert.Equal(0, formatted);
        Assert.Silent(log.Lines);
    }

    [Fact]
    public void Numbers_are_logged_alike_in_every_culture()
    {
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        using var log = new LogRecorder();

        CoreLogger.Info(LoggerGame.Game_Boot, $"{1.5} s, {(Fix64)0.25:F3}");
        new LocalLogger(LoggerGame.Game_Boot).Error($"{-1.5f}");

        Assert.Equal(["Info Game_Boot: 1.5 s, 0.250", "Error Game_Boot: -1.5"], log.Lines);
    }

    [Fact]
    public void A_second_sink_of_the_same_class_is_rejected()
    {
        using var log = new LogRecorder();

        Assert.False(CoreLogger.AddHandler(log));
        CoreLogger.Error("once");

        Assert.Equal(["Error CoreLogger_General: once"], log.Lines);
    }

    [Fact]
    public void Native_lines_can_only_use_existing_tags()
    {
        using var log = new LogRecorder();
        var bridge = new CoreLoggerNativeBridge();
        static string Line(string type, string tag) => $$"""{ "enumType": "{{type}}", "tag": "{{tag}}", "message": "low battery" }""";

        bridge.Native_CoreLogger_Warning(Line("Quorvel.Core.LoggerGame", "Game_Boot"));
        bridge.Native_CoreLogger_Verbose(Line("Quorvel.Core.LoggerGame", "Game_Boot"));
        bridge.Native_CoreLogger_Error(Line("Quorvel.Core.LoggerGame", "game_boot"));
        bridge.Native_CoreLogger_Error(Line("Quorvel.Core.LoggerGame, Quorvel.Core", "Game_Boot"));
        bridge.Native_CoreLogger_Error(Line("Quorvel.Core.LogTag", "Game_Boot"));
        bridge.Native_CoreLogger_Error("""{ "message": "no tag" }""");

        Assert.Equal(4, log.Lines.Count);
        Assert.Equal("Warning Game_Boot: low battery", log.Lines[0]);
        Assert.StartsWith("Warning CoreLogger_Native: Could not parse: Quorvel.Core.LoggerGame.game_boot", log.Lines[1]);
        Assert.EndsWith("'game_boot' was not found.", log.Lines[1]);
        Assert.EndsWith("Could not find type: Quorvel.Core.LoggerGame, Quorvel.Core", log.Lines[2]);
        Assert.EndsWith("Could not find type: Quorvel.Core.LogTag", log.Lines[3]);
    }
}
