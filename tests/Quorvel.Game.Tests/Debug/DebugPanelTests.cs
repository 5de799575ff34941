using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Debug;
using Quorvel.Tests.Battle;

namespace Quorvel.Tests.Debug;

public sealed class DebugPanelTests
{
    /// <summary>They go somewhere else, or log errors on purpose.</summary>
    static readonly string[] leadAway =
    [
        "Logout", "Re-login", "Delete player data - the current account is lost!", "Delete all preferences", "Delete Offline Save Data",
        "Loose Battle", "Win Battle", "Start Tutorial Progress", "Reset all tutorials and hide debug panel", "Finish levels", "Finish PvE campaign (unlock PvP)",
        "Import", "Copy Player", "ShowDevLocalisation", "ToggleLocalisation", "UseDebugNumbers", "Run Test script", "Start ArtBattleTestScene",
        "Log ErrorTracking Exception", "Log Error", "Start",
        // The game design has no such items so far.
        "Add All",
    ];

    static readonly string[] leadAwayTogether = ["Level Selection", "Tutorial Selection", "Views"];

    [Fact]
    public void Every_entry_does_what_it_says_in_the_middle_of_a_duel_and_the_duel_goes_on()
    {
        using var game = new BattleGame();
        game.GoToMainMenu();
        game.Host.Do(() => Assert.Null(DebugPanel.Instance.Press("Get All Units")));
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();

        List<string> failed = [];
        HashSet<DebugEntry> pressed = [];
        // Some entries offer others, which want to be pressed too.
        while (DebugPanel.Instance.All.Select(e => e.Entry).FirstOrDefault(e => !leadAway.Contains(e.Name) && !leadAwayTogether.Contains(e.Category) && pressed.Add(e)) is { } entry)
        {
            int before = game.Errors.Count();
            game.Host.Do(() => Press(entry));
            game.Host.Step(0.1f);
            failed.AddRange(game.Errors.Skip(before).Select(error => $"{entry.Category}/{entry.Name}: {error.Split('\n')[0]}"));
        }
        Assert.True(failed.Count == 0, string.Join('\n', failed));
        Assert.True(pressed.Count > 150);

        uint tick = game.Frame.Tick;
        game.Host.Step(1);
        Assert.True(game.Frame.Tick > tick);

        game.Host.Do(() => Assert.Null(DebugPanel.Instance.Press("Win Battle")));
        game.Host.RunUntil(() => game.Result is not null, maxSeconds: 5);
        Assert.Equal(game.Own, game.Result!.Value.WinningPlayerId);
    }

    static void Press(DebugEntry entry)
    {
        if (entry is DebugValueEntry value)
            DebugPanel.Instance.Set(value, value.Text);
        else
            DebugPanel.Instance.Run(entry);
    }

    [Fact]
    public void What_is_pinned_stays_when_its_page_closes_and_goes_when_it_is_unpinned()
    {
        using var game = GameFiles.Load();
        var (handler, panel, bosses) = (DebugCustomHandler.Instance, DebugPanel.Instance, DebugBattleCheatBossOptions.Instance);
        bool IsShown() => panel.Options.Any(e => e.Name == "Select Boss");
        game.Do(() =>
        {
            handler.ChangeMenu("Boss Cheats");
            Assert.True(IsShown());
            handler.Pin(bosses);
            handler.ChangeMenu("Resources");
            Assert.True(IsShown());
            Assert.Equal(["Select Boss"], panel.Pinned.Select(e => e.Name));
            handler.UnpinAll();
            Assert.False(IsShown());
        });
    }

    [Fact]
    public void Each_script_that_a_server_tells_of_gets_an_entry()
    {
        using var game = GameFiles.Load();
        game.Do(() => DebugOptions.Container.Resolve<IMessageHubService>().Publish(new ScenarioMessages.ScriptFilesReceivedMessage(["test", "rich", "tests/all", "act2"])));
        Assert.Equal(["act2", "rich"], DebugPanel.Instance.All.Where(found => found.Entry.Category == "Scenario Scripts").Select(found => found.Entry.Name));
    }
}
