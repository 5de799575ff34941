using System.Numerics;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Debug;
using Quorvel.Engine;
using Quorvel.Tests.Battle;

namespace Quorvel.Tests.Debug;

public sealed class DebugPanelTests
{
    /// <summary>These leave the current screen, or log errors on purpose.</summary>
    static readonly string[] leadAway =
    [
        "Logout", "Re-login", "Delete player data - the current account is lost!", "Delete all preferences", "Delete Offline Save Data",
        "Loose Battle", "Win Battle", "Start Tutorial Progress", "Reset all tutorials and hide debug panel", "Finish levels", "Finish PvE campaign (unlock PvP)",
        "Import", "Copy Player", "ShowDevLocalisation", "ToggleLocalisation", "UseDebugNumbers", "Run Test script", "Start ArtBattleTestScene",
        "Log ErrorTracking Exception", "Log Error", "Start",
        // It pauses battles.
        "Show Alert",
    ];

    static readonly string[] leadAwayTogether = ["Level Selection", "Tutorial Selection", "Views", "Begin anew, as a new player?"];

    [Fact]
    public void All_entries_work_during_a_duel_and_the_duel_continues()
    {
        using var game = new BattleGame();
        game.GoToMainMenu();
        game.Host.Do(() => Assert.Null(DebugPanel.Instance.Press("Get All Units")));
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();

        Assert.True(PressAll(game.Host, e => !leadAwayTogether.Contains(e.Category)).Count > 150);

        uint tick = game.Frame.Tick;
        game.Host.Step(1);
        Assert.True(game.Frame.Tick > tick);

        game.Host.Do(() => Assert.Null(DebugPanel.Instance.Press("Win Battle")));
        game.Host.RunUntil(() => game.Result is not null, maxSeconds: 5);
        Assert.Equal(game.Own, game.Result!.Value.WinningPlayerId);
    }

    [Fact]
    public void Views_open_in_the_menu_and_battle_cheats_report_that_there_is_no_battle()
    {
        using var game = GameFiles.EnterMenu();
        game.RunUntil(() => game.Touch.Find("MainMenuBottomBar") != null, maxSeconds: 30);
        var said = PressAll(game, e => e.Category is "Views" or "Battle Cheats" or "Boss Cheats" or "PowerUp Selection");
        Assert.Equal(
            // These apply to the next battle.
            ["Activate PowerUp", "Disable bot", "Enable Range Debug Indicator", "Frenzy Mode Start", "Frenzy Mode Stop", "Hint Hand In PvE", "Unlimited hearts"],
            said.Where(e => e.Category is "Battle Cheats" && !e.Said.EndsWith("no battle is running", StringComparison.Ordinal)).Select(e => e.Name).Order());
    }

    /// <summary>Uses all wanted entries, none of which may log an error.</summary>
    static List<(string Category, string Name, string Said)> PressAll(HeadlessHost game, Func<DebugEntry, bool> isWanted)
    {
        List<string> failed = [];
        List<(string, string, string)> said = [];
        HashSet<DebugEntry> pressed = [];
        // Some entries offer others, which are to be used as well.
        while (DebugPanel.Instance.All.Select(e => e.Entry).FirstOrDefault(e => !leadAway.Contains(e.Name) && isWanted(e) && pressed.Add(e)) is { } entry)
        {
            int before = game.Errors.Count;
            game.Do(() => Press(entry));
            said.Add((entry.Category, entry.Name, DebugPanel.Instance.Status));
            game.Step(0.1f);
            failed.AddRange(game.Errors.Skip(before).Select(error => $"{entry.Category}/{entry.Name}: {error.Split('\n')[0]}"));
        }
        Assert.True(failed.Count == 0, string.Join('\n', failed));
        return said;
    }

    [Fact]
    public void Panel_opens_by_a_long_press_in_the_corner_but_not_on_a_button()
    {
        using var game = new BattleGame();
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();

        bool Opens(Vector2 point, float seconds)
        {
            game.Host.Touch.Down(0, point);
            game.Host.Step(seconds);
            bool isOpen = DebugPanel.Instance.IsVisible;
            game.Host.Touch.Up(0);
            game.Host.Step(0.5f);
            game.Host.Do(DebugPanel.Instance.Hide);
            return isOpen;
        }
        Vector2 corner = new(Screen.Width - 4, Screen.Height - 4);
        Assert.Equal((false, true), (Opens(corner, 2), Opens(corner, 3.3f)));
        Assert.False(Opens(game.Host.Touch.PointOf("BattleHudPanel/Surrender"), 3.3f));
    }

    [Fact]
    public void Back_key_closes_the_panel_and_nothing_behind_it()
    {
        using var game = GameFiles.EnterMenu();
        game.RunUntil(() => game.Touch.Find("MainMenuBottomBar") != null, maxSeconds: 30);
        game.Do(DebugPanel.Instance.Show);
        game.Touch.Back();
        game.Step(1);
        Assert.False(DebugPanel.Instance.IsVisible);
        Assert.Null(game.Touch.Find("GenericDecisionPopup"));
    }

    [Fact]
    public void Statistics_open_with_the_first_press_after_a_reload()
    {
        using var game = GameFiles.EnterMenu();
        foreach (string entry in (string[])["Toggle Stats Panel", "Re-login", "Toggle Stats Panel"])
        {
            game.RunUntil(() => DebugOptions.IsReady, maxSeconds: 30);
            game.Do(() => Assert.Null(DebugPanel.Instance.Press(entry)));
            game.Step(1);
        }

        Assert.NotNull(game.Touch.Find("StatsPanel"));
    }

    [Fact]
    public void Buttons_of_the_panel_sound_after_a_reload()
    {
        using var game = GameFiles.EnterMenu();
        game.Do(() => Assert.Null(DebugPanel.Instance.Press("Re-login")));
        game.Step(1);
        game.RunUntil(() => DebugOptions.IsReady, maxSeconds: 30);
        game.Do(DebugPanel.Instance.Show);
        game.Touch.Tap("DebugPanel/Close");
        game.Step(1);
        Assert.Silent(game.Errors);
        Assert.Contains(AudioSystem.Heard, sound => sound.Clip == "Ui_Button_Tap");
    }

    [Fact]
    public void Scripts_must_give_a_value_to_fields_but_not_to_buttons()
    {
        using var game = GameFiles.EnterMenu();
        game.Do(() => Assert.Equal(
            [true, false, false, true],
            ((string[])["Amount = 500", "Amount", "Bucks (Gold) = 500", "Bucks (Gold)"]).Select(entry => DebugPanel.Instance.Press(entry) is null)));
    }

    static void Press(DebugEntry entry)
    {
        if (entry is DebugValueEntry value)
            DebugPanel.Instance.Set(value, value.Text);
        else
            DebugPanel.Instance.Run(entry);
    }

    [Fact]
    public void Pinned_entries_stay_visible_until_they_are_unpinned()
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
    public void Scripts_reported_by_the_server_get_an_entry_each()
    {
        using var game = GameFiles.Load();
        game.Do(() => DebugOptions.Container.Resolve<IMessageHubService>().Publish(new ScenarioMessages.ScriptFilesReceivedMessage(["test", "rich", "tests/all", "act2"])));
        Assert.Equal(["act2", "rich"], DebugPanel.Instance.All.Where(found => found.Entry.Category == "Scenario Scripts").Select(found => found.Entry.Name));
    }
}
