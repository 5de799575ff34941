using System.Diagnostics;

namespace Quorvel.Bench;

/// <summary>What the game holds of the machine's memory, as players start it: this process is neither compiled ahead nor alone with the game.</summary>
static class MemoryFigures
{
    /// <summary>The castle opens with the first trophies, and what has opened is told once, at the next start.</summary>
    const string Prepare = """
        until BattleHudPanel/Card1 40
        debug Finish PvE campaign (unlock PvP)
        until BattleTabPanel/Quests 60
        debug Trophies
        wait 2
        restart
        until BattleTabPanel/Quests 60
        wait 3
        """;

    /// <summary>In the end all has been loaded that the menu loads while one looks round.</summary>
    const string LookRound = """
        until BattleTabPanel/Quests 60
        wait 2
        tap PveMap/Back
        tap MainMenuBottomBar/Castle
        until Castle/Garrison 20
        wait 2
        tap MainMenuBottomBar/Battle
        until BattleTabPanel/PlayButton 5
        wait 10
        memory
        """;

    public static void Measure()
    {
        var data = Directory.CreateTempSubdirectory("quorvel-bench-").FullName;
        Play(Prepare, data);
        var held = Play(LookRound, data).Split('\n').Last(static line => line.EndsWith(" MB", StringComparison.Ordinal));
        Console.WriteLine($"memory.menu: {held[..^" MB".Length]}");
        Directory.Delete(data, recursive: true);
    }

    static string Play(string script, string data)
    {
        using var game = Process.Start(new ProcessStartInfo(
            Path.Combine(EngineFigures.Root(), "out/game/quorvel"), ["--size", "720x1280", "--data", data, "--look", "-"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        game.StandardInput.Write(script);
        game.StandardInput.Close();
        var told = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        return game.ExitCode == 0 ? told : throw new InvalidOperationException("The game did not come to the end of the script.");
    }
}
