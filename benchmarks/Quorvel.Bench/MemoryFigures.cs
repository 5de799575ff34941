using System.Diagnostics;

namespace Quorvel.Bench;

/// <summary>Measures the memory of the game as players start it. This process wouldn't do: it isn't compiled ahead of time, and runs more than the game.</summary>
static class MemoryFigures
{
    /// <summary>The first trophies unlock the castle, and the next start announces what was unlocked. The restart gets this out of the way.</summary>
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

    /// <summary>At the end, everything that the menu preloads in the background has been loaded.</summary>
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
        return game.ExitCode == 0 ? told : throw new InvalidOperationException("The game did not finish the script.");
    }
}
