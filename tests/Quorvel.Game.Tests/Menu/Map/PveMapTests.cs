using System.Numerics;
using System.Xml.Linq;
using Quorvel.Application;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ladders;
using Quorvel.Simulation;
using Quorvel.Tests.MainMenu;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Tests.Map;

public sealed class PveMapTests : MenuGame
{
    [Theory]
    [InlineData(30, "Start04", null, 4, 0, false)]
    [InlineData(30, "Battle03/Touch", "Normal", 3, 0, true)]
    [InlineData(160, "Start01", null, 17, 1, false)]
    [InlineData(480, "Battle16/Touch", null, 48, 2, true)]
    public void Reached_battles_can_be_previewed_and_played(long tokens, string place, string? difficulty, int level, int reached, bool isReplay)
    {
        Start(tokens, claimed: tokens);
        if (Game.Touch.Find("PveMap") == null)
            Tap("BattleTabPanel/MapButton");
        Tap($"PveMap/{place}");
        RunUntilActive("MapLevelPreviewPopup");
        int beaten = reached + (isReplay ? 1 : 0);
        foreach (var (number, name) in new[] { "Normal", "Hard", "Insane" }.Index())
            Assert.Equal(
                (number > reached, number < beaten),
                (Game.Touch.Find($"MapLevelPreviewPopup/{name}/Locked") != null, Game.Touch.Find($"MapLevelPreviewPopup/{name}/Done") != null));
        if (difficulty != null)
            Tap($"MapLevelPreviewPopup/{difficulty}");
        if (isReplay)
            Assert.Null(Game.Touch.Find("MapLevelPreviewPopup/Monsters/New"));
        Game.Touch.Tap("MapLevelPreviewPopup/Play");
        Game.RunUntil(() => Scenes.Active.Name == "BattleContextScene", maxSeconds: 10);

        var config = Resolve<BattleInitService>().MatchConfig;
        Assert.Equal((level, reached, isReplay, true), (config.PvELevel, config.Difficulty, config.IsReplay, config.IsPveBattle));
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void Preview_of_a_beaten_battle_shows_the_rewards_of_the_next_difficulty()
    {
        Start(tokens: 30, claimed: 30);
        if (Game.Touch.Find("PveMap") == null)
            Tap("BattleTabPanel/MapButton");
        Tap("PveMap/Battle03/Touch");
        RunUntilActive("MapLevelPreviewPopup");
        var amounts = new List<Text>();
        Game.Touch.Find("MapLevelPreviewPopup/Rewards")!.FindAll(amounts);
        var step = Resolve<IPveLadderDataProvider>().GetLadderSteps()[3 + PveLadderDataProvider.NumberOfLevels];
        Assert.Equal(step.Rewards.Select(reward => $"{((ResourceReward)reward).Amount}"), amounts.Select(text => text.Content));
    }

    [Fact]
    public void Map_cannot_be_dragged_beyond_its_end()
    {
        Start(tokens: 30, claimed: 30);
        if (Game.Touch.Find("PveMap") == null)
            Tap("BattleTabPanel/MapButton");
        var middle = new Vector2(Screen.Width / 2f, Screen.Height / 2f);
        var top = middle with { Y = Screen.Height };
        Game.Touch.Drag(middle, top);
        Game.Step(2);
        var end = Game.Touch.PointOf("PveMap/Meadow", mayBeCovered: true);
        Game.Touch.Down(0, middle);
        Game.Touch.Move(0, top, 0.3f);
        Game.Step(1);
        Assert.Equal(end, Game.Touch.PointOf("PveMap/Meadow", mayBeCovered: true));
    }

    [Fact]
    public void Victory_is_rewarded_and_opens_the_next_battle()
    {
        Start(tokens: 10);
        RunUntilActive("UnitRevealPopup");
        Assert.Equal(10, Resolve<IPveLadderDataProvider>().GetLadderProgress().LastClaimedStep!.RequiredResourceAmount);

        // The reward is saved while the player is still looking at it.
        AssertIsSaved("\"pve_ladder_step_1\"");
        Game.RunUntil(() => Game.Touch.Find("UnitRevealPopup") == null, maxSeconds: 15);
        var hero = Game.Touch.Find("MapYard/Hero")!.Rect!;
        var start = hero.AnchoredPosition;
        Game.Step(2.5f);
        Assert.NotEqual(start, hero.AnchoredPosition);
        Tap("PveMap/Start02");
        RunUntilActive("MapLevelPreviewPopup/Play");
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void New_hero_is_revealed_even_if_the_player_leaves_the_map_while_its_gold_flies()
    {
        Start(tokens: 40, claimed: 30);
        Tap("BattleTabPanel/MapButton");
        Game.RunUntil(() => LastClaimed() == 40, maxSeconds: 20);
        Tap("PveMap/Back");
        RunUntilActive("UnitRevealPopup");
    }

    [Fact]
    public void New_hero_is_revealed_after_a_duel_that_starts_while_its_gold_flies()
    {
        Start(tokens: 40, claimed: 30);
        Tap("BattleTabPanel/MapButton");
        Game.RunUntil(() => LastClaimed() == 40, maxSeconds: 20);
        Game.Touch.Tap("PveMap/Back");
        Game.Step(0.3f);
        Game.Touch.Tap("BattleTabPanel/PlayButton");
        RunUntilActive("BattleHudPanel");
        Assert.Null(Game.Touch.Find("UnitRevealPopup"));
        Game.Do(() => Resolve<IMessageHubService>().Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.EnterMainMenuState)));
        RunUntilActive("UnitRevealPopup");
    }

    [Fact]
    public void A_double_tap_on_the_back_button_does_not_open_the_shop_behind_it()
    {
        Start(tokens: 40, claimed: 40);
        Tap("BattleTabPanel/MapButton");
        Game.Step(1);
        var back = Game.Touch.PointOf("PveMap/Back");
        Game.Touch.Tap(back);
        Game.Step(0.15f);
        Game.Touch.Tap(back);
        Game.Step(1);
        Assert.NotNull(Game.Touch.Find("BattleTabPanel"));

        // A later tap opens it.
        Game.Touch.Tap(back);
        Game.Step(1);
        Assert.NotNull(Game.Touch.Find("ShopTabPanel"));
    }

    [Fact]
    public void No_battle_opens_until_the_next_difficulty_has_been_announced()
    {
        Start(tokens: 160, claimed: 150);
        if (Game.Touch.Find("PveMap") == null)
            Tap("BattleTabPanel/MapButton");
        Game.RunUntil(() => Resolve<IPveLadderDataProvider>().GetCurrentDifficulty() == 1, maxSeconds: 20);
        Tap("PveMap/Battle14/Touch");
        Assert.Null(Game.Touch.Find("MapLevelPreviewPopup"));
        RunUntilActive("UnlockDifficultyUI/Continue");
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void Scrolling_away_from_a_cutscene_does_not_lose_the_reward()
    {
        Start(tokens: 20, claimed: 10);
        Resolve<ITutorialService>().ResetTutorial(TutorialKeys.IntroColdMage);
        Game.RunUntil(() => Resolve<ITutorialDataProvider>().IsTutorialRunning(TutorialKeys.IntroColdMage), maxSeconds: 20);
        // The list removes the map section and creates it again, as when it leaves the screen.
        Resolve<IMessageHubService>().Publish(new UiMessages.ForceReloadPveMap());
        Game.Step(2);
        Assert.Equal(10, LastClaimed());
        Resolve<ITutorialService>().StopAndFinishTutorial(setTutorialFinished: true, forceCloseAllRelevantPanels: true);
        Game.RunUntil(() => LastClaimed() == 20, maxSeconds: 10);
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void Scenes_and_rewards_of_two_victories_follow_one_another()
    {
        TutorialKeys[] scenes = [TutorialKeys.IntroColdMage, TutorialKeys.LightningMageIntro, TutorialKeys.PvPIntro];
        Start(tokens: 30, claimed: 10);
        Array.ForEach(scenes, Resolve<ITutorialService>().ResetTutorial);
        // Starts the claim again, now with the scenes still to come.
        Resolve<IMessageHubService>().Publish(new UiMessages.ForceReloadPveMap());
        foreach (var scene in scenes)
        {
            Game.RunUntil(() => Resolve<ITutorialDataProvider>().IsTutorialRunning(scene), maxSeconds: 30);
            Game.Do(() => Resolve<ITutorialService>().StopAndFinishTutorial(setTutorialFinished: true, forceCloseAllRelevantPanels: true));
        }

        Game.RunUntil(() => LastClaimed() == 30, maxSeconds: 20);
    }

    [Fact]
    public void Interrupted_introduction_of_the_arena_continues_after_the_next_reward()
    {
        Start(tokens: 40, claimed: 30);
        Resolve<ITutorialService>().ResetTutorial(TutorialKeys.PvPIntro);
        Tap("BattleTabPanel/MapButton");
        RunUntilActive("UnitRevealPopup");
        Assert.Null(Game.Touch.Find("UnlockPvPPopup"));
        RunUntilActive("UnlockPvPPopup");
    }

    [Fact]
    public void Tutorial_stopped_while_loading_does_not_block_the_reward()
    {
        Start(tokens: 10, claimed: 0);
        var hub = Resolve<IMessageHubService>();
        bool hasStarted = false;
        hub.Subscribe<TutorialMessages.TutorialStarted>(_ => hasStarted = true, this);
        // Starts the claim again, now with the tutorial still to come.
        Resolve<ITutorialService>().ResetTutorial(TutorialKeys.SecondBattleIntro);
        hub.Publish(new UiMessages.ActiveMapChanged(1));
        Game.RunUntil(() => Resolve<ITutorialDataProvider>().IsTutorialRunning(TutorialKeys.SecondBattleIntro), maxSeconds: 20);
        Assert.Equal(0, LastClaimed());
        Resolve<ITutorialService>().StopTutorial(forceCloseAllRelevantPanels: true);
        Game.RunUntil(() => LastClaimed() == 10, maxSeconds: 20);
        Assert.False(hasStarted);
    }

    [Fact]
    public void Cutscenes_on_the_map_do_not_cover_the_back_button()
    {
        var lands = Directory.GetFiles(Path.Combine(GameFiles.Assets, "views/map"), "*.xml").Select(XDocument.Load);
        var stories = lands.SelectMany(land => land.Descendants().Attributes()).Where(
            attribute => attribute.Name.LocalName is "MapEncounter.introCutSceneKey" or "MapEncounter.rewardCutSceneKey").ToList();
        Assert.NotEmpty(stories);
        Assert.All(stories, story => Assert.DoesNotContain(
            XDocument.Load(Path.Combine(GameFiles.Assets, $"tutorials/{story.Value}.xml")).Descendants(),
            word => word.Name.LocalName is "Say" or "Show" && word.Attribute("text") is not null && word.Attribute("at")?.Value is null or "Foot"));
    }

    long LastClaimed() => Resolve<IPveLadderDataProvider>().GetLadderProgress().LastClaimedStep!.RequiredResourceAmount;

    [Fact]
    public void Fog_stays_until_the_reward_is_claimed_and_the_player_moves_on()
    {
        Start(tokens: 40, claimed: 30);
        if (Game.Touch.Find("PveMap") == null)
            Tap("BattleTabPanel/MapButton");
        var fog = Game.Touch.Find("MapCellar/Fog/Bank")!.Get<CanvasGroup>()!;
        Assert.Equal(1, fog.Alpha);
        Game.RunUntil(() => fog.Alpha is > 0 and < 1, maxSeconds: 40);
        Assert.Equal(40, Resolve<IPveLadderDataProvider>().GetLadderProgress().LastClaimedStep!.RequiredResourceAmount);
        Game.Step(1.5f);
        Assert.Null(Game.Touch.Find("MapCellar/Fog/Bank"));
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void Last_battle_of_a_difficulty_restarts_the_map()
    {
        Start(tokens: 160, claimed: 150);
        Tap("BattleTabPanel/MapButton");
        RunUntilActive("UnlockDifficultyUI/Continue");
        Game.Step(1.5f);
        Tap("UnlockDifficultyUI/Continue");
        Assert.NotNull(Game.Touch.Find("PveMap/Start01"));
        Assert.NotNull(Game.Touch.Find("MapYard/Battle01/Star/Won"));
    }

    [Theory]
    [InlineData(40, "MapCellar/Apprentice/map_apprentice", "MapCellar/Apprentice/Cap")]
    [InlineData(50, "MapCellar/Apprentice/Cap", "MapCellar/Apprentice/map_apprentice")]
    [InlineData(150, "MapLair/Cage/Closed", "MapLair/Cage/Open")]
    [InlineData(160, "MapLair/Cage/Open", "MapLair/Cage/Closed")]
    public void Apprentice_is_captured_after_the_fifth_battle_and_freed_after_the_last(long tokens, string seen, string gone)
    {
        Start(tokens, claimed: tokens - 10);
        Tap("BattleTabPanel/MapButton");
        Assert.Equal((true, false), (Game.Touch.Find(seen) != null, Game.Touch.Find(gone) != null));
    }
}
