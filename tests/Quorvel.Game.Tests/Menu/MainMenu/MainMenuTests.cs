using System.Numerics;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;

namespace Quorvel.Tests.MainMenu;

public sealed class MainMenuTests : MenuGame
{
    string TextOf(string path) => Game.Touch.Find(path)!.Get<Text>()!.Content;

    [Fact]
    public void Tabs_change_within_two_frames_and_a_locked_one_says_what_it_waits_for()
    {
        Start(tokens: 40, claimed: 40, trophies: 600);
        CloseAnnouncements();
        foreach (var (tab, view) in new[] { ("Shop", "ShopTabPanel"), ("Events", "EventsTabPanel"), ("Castle", "CastleTabPanel"), ("Battle", "BattleTabPanel") })
        {
            int heard = AudioSystem.Heard.Count;
            Game.Touch.Tap($"MainMenuBottomBar/{tab}");
            Game.RunUntil(() => Game.Touch.Find(view) != null, 3f / 30);
            Assert.Contains(AudioSystem.Heard.Skip(heard), sound => sound.Clip.StartsWith("UI_Tab_Change", StringComparison.Ordinal));
            Assert.Single(new[] { "ShopTabPanel", "EventsTabPanel", "CastleTabPanel", "BattleTabPanel" }, other => Game.Touch.Find(other) != null);
        }

        Tap("MainMenuBottomBar/Clan");
        Assert.Equal("Still on the stove. Coming soon!", TextOf("ComingSoonTabPanel/Text"));
        Tap("MainMenuBottomBar/Battle");
        Assert.Null(Game.Touch.Find("ComingSoonTabPanel"));
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void After_a_ladder_the_tab_bar_shows_the_tab_where_the_player_is_also_if_a_locked_one_was_touched()
    {
        Start(tokens: 40, claimed: 40, trophies: 50);
        Tap("MainMenuBottomBar/Clan");
        Resolve<IMessageHubService>().Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToArenaLadderStateEvent));
        RunUntilActive("ArenaLadder");
        Game.Touch.Back();
        RunUntilActive("MainMenuBottomBar");

        Assert.True(Game.Touch.Find("MainMenuBottomBar/Battle")!.Get<Toggle>()!.IsOn);
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void Back_leads_home_from_a_ladder_that_has_opened_over_the_players_menu()
    {
        Start(tokens: 40, claimed: 40, trophies: 50);
        Tap("BattleTabPanel/Burger");
        Resolve<IMessageHubService>().Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToArenaLadderStateEvent));
        RunUntilActive("ArenaLadder");
        Game.Touch.Drag(new Vector2(600, 800), new Vector2(600, 1100), 0.2f);
        Game.Step(1);
        Game.Touch.Back();
        RunUntilActive("MainMenuBottomBar");
        Assert.Null(Game.Touch.Find("Profile/Menu"));
    }

    [Fact]
    public void Of_two_fingers_the_menu_follows_the_first()
    {
        Start(tokens: 40, claimed: 40, trophies: 50);
        var (map, locked) = (Game.Touch.PointOf("BattleTabPanel/MapButton"), Game.Touch.PointOf("MainMenuBottomBar/Clan"));
        Game.Touch.Down(0, map);
        Game.Touch.Down(1, locked);
        Game.Touch.Up(1);
        Game.Touch.Up(0);
        RunUntilActive("PveMap");

        Assert.Null(Game.Touch.Find("ComingSoonTabPanel"));
        Assert.True(Game.Touch.Find("MainMenuBottomBar/Battle")!.Get<Toggle>()!.IsOn);
    }

    [Fact]
    public void What_was_opened_last_goes_first_and_nothing_covers_the_tab_to_which_the_purse_leads()
    {
        Start(tokens: 40, claimed: 40, trophies: 30);
        Tap("BattleTabPanel/Arena");
        Tap("ArenaLadder/Leaderboard");
        Assert.Matches("need 41 .* have 30 ", TextOf("LeaderboardPanel/Note/Text"));
        Game.Touch.Back();
        Game.Step(1);
        Assert.Null(Game.Touch.Find("LeaderboardPanel"));
        Assert.NotNull(Game.Touch.Find("ArenaLadder"));

        Tap("ArenaLadder/Leaderboard");
        Tap("TopBar/Gems");
        Assert.Null(Game.Touch.Find("LeaderboardPanel"));
        Assert.Null(Game.Touch.Find("ArenaLadder"));

        Tap("MainMenuBottomBar/Battle");
        Tap("BattleTabPanel/MapButton");
        Tap("TopBar/Gems");
        Tap("ShopTabPanel/Handful");
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void A_card_from_the_arenas_road_is_saved_as_soon_as_the_player_has_seen_it()
    {
        Start(tokens: 40, claimed: 40, trophies: 30);
        Tap("BattleTabPanel/Arena");
        Tap("ArenaLadder/Claim");
        RunUntilActive("UnlockCollectablePopup/Close");
        Tap("UnlockCollectablePopup/Close");
        AssertIsSaved("\"arena_ladder_step_30\"");
    }

    [Fact]
    public void Back_leads_out_of_every_screen_over_a_tab_and_only_then_out_of_the_game()
    {
        Start(tokens: 40, claimed: 40, trophies: 50);
        foreach (var (door, screen) in new[]
        {
            ("BattleTabPanel/Training", "TrainingRoomPanel"), ("BattleTabPanel/Quests", "QuestsPanel"), ("BattleTabPanel/MapButton", "PveMap"),
            ("MainMenuBottomBar/Settings", "SettingsPanel"),
        })
        {
            Tap(door);
            RunUntilActive(screen, maxSeconds: 5);
            Game.Touch.Back();
            Game.Step(1);
            Assert.Null(Game.Touch.Find(screen));
            Assert.Null(Game.Touch.Find("GenericDecisionPopup"));
        }

        Tap("BattleTabPanel/Burger");
        Game.Touch.Back();
        Game.Step(1);
        Assert.Null(Game.Touch.Find("Profile/Menu"));
        Assert.Null(Game.Touch.Find("GenericDecisionPopup"));

        Game.Touch.Back();
        RunUntilActive("GenericDecisionPopup", maxSeconds: 2);
    }

    [Fact]
    public void A_hero_whose_page_was_turning_when_it_closed_has_one_again_the_next_time()
    {
        Start(tokens: 40, claimed: 40, trophies: 50);
        Tap("BattleTabPanel/Deck/Card");
        Game.Touch.Drag(new Vector2(800, 900), new Vector2(150, 900), 0.1f);
        Game.Step(0.17f);
        Game.Touch.Back();
        Game.Step(1);
        Assert.Null(Game.Touch.Find("UnitInfoPopup"));

        Tap("BattleTabPanel/Deck/Card");
        Tap("UnitInfoPopup/Close");
    }

    [Fact]
    public void Won_trophies_open_the_arenas_road_and_all_other_news_waits_until_the_player_comes_back()
    {
        Start(tokens: 40, claimed: 40);
        Resolve<IResourceService>().ModifyResource("trophies", 400, origin: new FlyingResourceOrigin(default));
        RunUntilActive("ArenaLadder", maxSeconds: 10);
        Game.Touch.Back();
        RunUntilActive("EventsIntroPopup/Close", maxSeconds: 10);
    }

    [Fact]
    public void Two_gains_at_once_end_at_the_true_amount_also_if_the_player_leaves_meanwhile()
    {
        Start(tokens: 40, claimed: 40);
        var purse = Resolve<IResourceService>();
        var origin = new FlyingResourceOrigin(default);
        purse.ModifyResource("gold", 120, origin: origin);
        Game.Step(0.3f);
        purse.ModifyResource("gold", 75, origin: origin);
        Assert.NotEqual("195", TextOf("TopBar/Gold/Amount"));

        Tap("MainMenuBottomBar/Shop");
        Game.Step(3);
        Assert.Equal("195", TextOf("TopBar/Gold/Amount"));
    }

    [Theory]
    [InlineData("TopBar/Expand", "TopBar/Wood")]
    [InlineData("PveMap/Start04", "MapLevelPreviewPopup/Reward")]
    public void Goods_explain_themselves_to_a_finger(string door, string goods)
    {
        Start(tokens: 30, claimed: 30);
        if (door.StartsWith("PveMap", StringComparison.Ordinal) && Game.Touch.Find("PveMap") == null)
            Tap("BattleTabPanel/MapButton");
        RunUntilActive(door);
        Tap(door);
        RunUntilActive(goods);
        Tap(goods);
        RunUntilActive("CollectableInfoPopup", maxSeconds: 5);
        Assert.Silent(Game.Errors);
    }
}
