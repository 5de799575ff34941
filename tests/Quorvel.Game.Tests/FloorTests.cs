using System.Text.RegularExpressions;

namespace Quorvel.Tests;

/// <summary>The game is a house: whoever lives in a folder knows those below, never those above. So a feature can be read, moved and tested alone.</summary>
public sealed partial class FloorTests
{
    /// <summary>From the ground to the roof.</summary>
    static readonly string[] floors =
    [
        "Logging", "Configuration", "SceneObjects", "Pools", "ErrorTracking", "Application", "Performance", "Ticks", "Assets", "Localization", "Device",
        "Data", "Flags", "Audio", "Graphics", "Geometry", "ItemAnimation", "Tutorials", "InputRestrictions", "Ui", "VisualEffects", "Alerts", "GameStates",
        "UnlockableFeatures", "Offline", "Productions", "StatusIndicators", "Ladders", "Rooms", "Spells", "Units", "Decks", "PowerUps", "Rewards", "Inventory",
        "Videos", "Accounts", "Shop", "SeasonPass", "Leaderboards", "TrophyEvents", "Arenas", "Castle", "Crafting", "Quests", "Settings", "Announcements", "Battle",
        "Academy", "Training", "Garrison", "Notifications", "Map", "MainMenu", "TutorialScenes", "Debug", "Online", "Start",
        "Gallery",
    ];

    [GeneratedRegex(@"^using (?:static )?Quorvel\.(\w+)", RegexOptions.Multiline)]
    private static partial Regex Using();

    [Fact]
    public void Folders_know_only_those_below_them()
    {
        var game = Path.Combine(GameFiles.Assets, "../src/Quorvel.Game");
        var wrong = new List<string>();
        foreach (var folder in Directory.GetDirectories(game).Select(f => Path.GetFileName(f)!).Except(["bin", "obj"]))
        {
            var floor = Array.IndexOf(floors, folder);
            if (floor < 0)
                wrong.Add($"{folder} has no floor yet: put it into the list, above all that it uses.");
            foreach (var file in Directory.GetFiles(Path.Combine(game, folder), "*.cs", SearchOption.AllDirectories))
                wrong.AddRange(Using().Matches(File.ReadAllText(file)).Select(found => found.Groups[1].Value)
                    // The library of that name lies below the whole game.
                    .Where(used => used != "Data" && Array.IndexOf(floors, used) > floor)
                    .Select(used => $"{Path.GetRelativePath(game, file)} looks up to {used}: send a message, or put what both need below."));
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }
}
