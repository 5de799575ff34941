using System.Numerics;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.SeasonPass;
using Quorvel.Simulation;
using Quorvel.TrophyEvents;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Tests.MainMenu;

public sealed class MainMenuTests : MenuGame
{
    string TextOf(string path) => Game.Touch.Find(path)!.Get<Text>()!.Content;

    [Fact]
    public void Tabs_switch_at_once_and_locked_ones_show_an_explanation()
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
    public void Explanation_of_a_locked_tab_stays_closed_if_the_player_returns_before_it_is_loaded()
    {
        Start(tokens: 40, claimed: 40, trophies: 50);
        var tabs = Resolve<IMessageHubService>();
        Game.Do(() =>
        {
            tabs.Publish(new UiMessages.SwitchMainMenuTabToggle(UiMessages.MainMenuTabType.Clan));
            tabs.Publish(new UiMessages.SwitchMainMenuTabToggle(UiMessages.MainMenuTabType.Battle));
        });
        Game.RunUntil(() => Scenes.Find(UiService.UISceneName)!.Roots.Any(view => view.Owner.Name == "ComingSoonTabPanel"), maxSeconds: 5);
        Game.Step(0.1f);
        Assert.Null(Game.Touch.Find("ComingSoonTabPanel"));
    }

    [Fact]
    public void Tab_bar_shows_the_current_tab_after_a_ladder_even_if_a_locked_one_was_touched()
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
    public void Tab_bar_shows_the_current_tab_even_if_something_else_was_touched_while_it_loaded()
    {
        Start(tokens: 40, claimed: 40, trophies: 600);
        CloseAnnouncements();
        var tabs = Resolve<IMessageHubService>();
        Game.Do(() =>
        {
            tabs.Publish(new UiMessages.SwitchMainMenuTabToggle(UiMessages.MainMenuTabType.Castle));
            tabs.Publish(new UiMessages.SwitchMainMenuTabToggle(UiMessages.MainMenuTabType.Clan));
        });
        RunUntilActive("CastleTabPanel");
        AssertIsSelected("Castle");

        // The map leads back to the battle tab, even if it was opened on the way to the shop.
        Tap("TopBar/Gems");
        Game.Do(() => Resolve<IUiService>().OpenUi(UiViews.Catalogue.PveMap));
        RunUntilActive("PveMap/Back");
        Tap("PveMap/Back");
        AssertIsSelected("Battle");

        void AssertIsSelected(string tab)
        {
            Assert.NotNull(Game.Touch.Find($"{tab}TabPanel"));
            Assert.True(Game.Touch.Find($"MainMenuBottomBar/{tab}")!.Get<Toggle>()!.IsOn);
        }
    }

    [Fact]
    public void Back_key_leaves_a_ladder_that_opened_over_the_profile_menu()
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
    public void Menu_ignores_a_second_finger()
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
    public void Back_key_closes_the_topmost_screen_and_the_top_bar_closes_all_of_them()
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
    public void Claimed_arena_rewards_are_saved_once_the_player_has_seen_them()
    {
        Start(tokens: 40, claimed: 40, trophies: 30);
        Tap("BattleTabPanel/Arena");
        Tap("ArenaLadder/Claim");
        RunUntilActive("UnlockCollectablePopup/Close");
        Tap("UnlockCollectablePopup/Close");
        AssertIsSaved("\"arena_ladder_step_30\"");
    }

    [Fact]
    public void Back_key_closes_every_open_screen_before_offering_to_quit()
    {
        Start(tokens: 40, claimed: 40, trophies: 50);
        foreach (var (button, screen) in new[]
        {
            ("BattleTabPanel/Training", "TrainingRoomPanel"), ("BattleTabPanel/Quests", "QuestsPanel"), ("BattleTabPanel/MapButton", "PveMap"),
            ("MainMenuBottomBar/Settings", "SettingsPanel"),
        })
        {
            Tap(button);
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
    public void Settings_replace_the_menu_and_lead_back_to_the_battle_tab()
    {
        Start(tokens: 40, claimed: 40, trophies: 50);
        Tap("MainMenuBottomBar/Shop");
        Tap("MainMenuBottomBar/Settings");
        RunUntilActive("SettingsPanel", maxSeconds: 5);
        Assert.Null(Game.Touch.Find("ShopTabPanel"));
        Assert.Null(Game.Touch.Find("TopBar"));

        Tap("SettingsPanel/Close");
        RunUntilActive("BattleTabPanel", maxSeconds: 5);
        Assert.True(Game.Touch.Find("MainMenuBottomBar/Battle")!.Get<Toggle>()!.IsOn);
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void Hero_page_that_was_closed_while_turning_opens_again()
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
    public void Won_trophies_open_the_arena_ladder_before_other_announcements()
    {
        Start(tokens: 40, claimed: 40);
        Resolve<IResourceService>().ModifyResource("trophies", 400, origin: new FlyingResourceOrigin(default));
        RunUntilActive("ArenaLadder", maxSeconds: 10);
        Game.Touch.Back();
        RunUntilActive("EventsIntroPopup/Close", maxSeconds: 10);
    }

    [Fact]
    public void Tutorial_of_the_home_screen_does_not_start_on_the_way_from_the_map_to_the_shop()
    {
        Start(tokens: 40, claimed: 40, trophies: 600);
        CloseAnnouncements();
        Tap("BattleTabPanel/MapButton");
        Resolve<ITutorialService>().ResetTutorial(TutorialKeys.RestoreCastleTutorial);
        Tap("TopBar/MoreGold");
        Assert.NotNull(Game.Touch.Find("ShopTabPanel"));
        Assert.False(Resolve<ITutorialDataProvider>().IsTutorialRunning());

        Tap("MainMenuBottomBar/Battle");
        Assert.True(Resolve<ITutorialDataProvider>().IsTutorialRunning(TutorialKeys.RestoreCastleTutorial));
    }

    [Fact]
    public void Castle_can_be_restored_after_its_locked_tab_was_touched()
    {
        Start(tokens: 40, claimed: 40, trophies: 600);
        CloseAnnouncements();
        Resolve<ITutorialService>().ResetTutorial(TutorialKeys.RestoreCastleTutorial);
        Resolve<IResourceService>().ModifyResource(ResourceIds.Trophies, 1);
        Tap("MainMenuBottomBar/Castle");
        Assert.NotNull(Game.Touch.Find("ComingSoonTabPanel"));

        Game.Do(() => Resolve<ITutorialService>().LoadAndStartTutorial(TutorialKeys.RestoreCastleTutorial));
        RunUntilActive("CenterLeft/Bubble");
        Tap("MainMenuBottomBar/Castle");
        RunUntilActive("Controls/Rebuild");
    }

    /// <summary>An uncollected event prize is granted when the next event starts, but only shown on the home screen.</summary>
    [Fact]
    public void Event_prize_reveals_only_the_new_hero_even_if_cards_were_spent_or_won_since()
    {
        Start(tokens: 40, claimed: 40, trophies: 400);
        CloseAnnouncements();
        var definitions = Resolve<IGameDefinitionDataProvider>();
        var race = definitions.Get<TrophyEventDefinition>(TrophyEventDefinition.Id);
        ResourceReward Cards(string hero) => new(definitions.Get<ResourceDefinition>(hero), 5, new(hero, "", ""));
        race.Update(race.UnlockTrophyAmount, race.Duration, race.WaitTime, race.RequiredResourceType!, [new(0, [Cards("unit_archer"), Cards("unit_banner")])]);

        Tap("MainMenuBottomBar/Shop");
        Resolve<ITrophyEventService>().RequestEventEnd();
        Resolve<ITrophyEventService>().RequestEventStart();
        Resolve<IResourceService>().ModifyResource("unit_archer", -1);
        Resolve<IResourceService>().ModifyResource("unit_banner", 1);
        Tap("MainMenuBottomBar/Battle");
        RunUntilActive("UnitRevealPopup/Name");
        Assert.Equal("Tablecloth Herald", TextOf("UnitRevealPopup/Name"));
    }

    [Fact]
    public void Season_pass_button_shows_the_next_season_as_soon_as_it_starts()
    {
        Start(tokens: 40, claimed: 40, trophies: 600);
        CloseAnnouncements();
        Resolve<IResourceService>().ModifyResource("season_pass_tokens", 100);
        RunUntilActive("BattleTabPanel/SeasonPass");
        Resolve<ISeasonPassService>().RequestSeasonPass(null);
        Game.Step(0.5f);
        Assert.Equal("0", TextOf("BattleTabPanel/SeasonPass/Level"));
    }

    [Fact]
    public void Next_season_starts_even_if_the_player_has_not_unlocked_the_season_pass()
    {
        Start(tokens: 40, claimed: 40);
        Game.UtcNow += TimeSpan.FromDays(15);
        Tap("MainMenuBottomBar/Shop");
        Tap("MainMenuBottomBar/Battle");
        Assert.False(Resolve<ISeasonPassLadderDataProvider>().IsSeasonExpired());
    }

    [Fact]
    public void Gold_counter_ends_at_the_correct_amount_after_overlapping_gains_and_a_tab_change()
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

    [Fact]
    public void Counter_stays_at_zero_if_a_gain_is_spent_while_it_flies()
    {
        Start(tokens: 40, claimed: 40);
        var purse = Resolve<IResourceService>();
        purse.ModifyResource("gold", 20, origin: new FlyingResourceOrigin(default));
        purse.ModifyResource("gold", -20);
        Assert.Equal("0", TextOf("TopBar/Gold/Amount"));
    }

    [Theory]
    [InlineData("MainMenuBottomBar/Shop", "MainMenuBottomBar/Battle")]
    [InlineData("BattleTabPanel/SeasonPass", "SeasonPassPanel/Back")]
    public void Season_pass_bar_counts_up_when_the_player_returns_with_enough_tokens_for_the_next_level(string button, string wayBack)
    {
        Start(tokens: 40, claimed: 40, trophies: 150);
        CloseAnnouncements();
        var purse = Resolve<IResourceService>();
        purse.ModifyResource("season_pass_tokens", 18);
        Game.Step(3);
        Tap(button);
        purse.ModifyResource("season_pass_tokens", 5);
        Game.Touch.Tap(wayBack);
        RunUntilActive("MainMenuBottomBar");

        List<string> shown = [TextOf("SeasonPass/Bar/Text")];
        purse.ModifyResource("gold", 1);
        for (int frame = 0; frame < 100; frame++)
        {
            Game.Step(1f / 30);
            shown.Add(TextOf("SeasonPass/Bar/Text"));
        }

        Assert.Equal(("0/30", "3/30"), (shown[0], shown[^1]));
        Assert.Equal(shown.Order(), shown);
    }

    [Fact]
    public void Trophy_bar_never_exceeds_the_progress_if_the_player_visits_a_locked_tab_while_trophies_fly()
    {
        Start(tokens: 40, claimed: 40, trophies: 31);
        Resolve<IResourceService>().ModifyResource("trophies", 30);
        Tap("MainMenuBottomBar/Clan");
        Game.Touch.Tap("MainMenuBottomBar/Battle");
        for (int frame = 0; frame < 60; frame++)
        {
            Game.Step(1f / 30);
            Assert.InRange(int.Parse(TextOf("Arena/Bar/Text").Split('/')[0]), 31, 61);
        }
    }

    [Theory]
    [InlineData("TopBar/Expand", "TopBar/Wood")]
    [InlineData("PveMap/Start04", "MapLevelPreviewPopup/Reward")]
    public void Tapping_a_resource_or_reward_shows_its_description(string button, string goods)
    {
        Start(tokens: 30, claimed: 30);
        if (button.StartsWith("PveMap", StringComparison.Ordinal) && Game.Touch.Find("PveMap") == null)
            Tap("BattleTabPanel/MapButton");
        RunUntilActive(button);
        Tap(button);
        RunUntilActive(goods);
        Tap(goods);
        RunUntilActive("CollectableInfoPopup", maxSeconds: 5);
        Assert.Silent(Game.Errors);
    }
}
