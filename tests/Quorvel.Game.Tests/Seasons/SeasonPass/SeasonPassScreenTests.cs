using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Leaderboards;
using Quorvel.SeasonPass;
using Quorvel.Tests.MainMenu;
using Quorvel.Ui;

namespace Quorvel.Tests.SeasonPass;

public sealed class SeasonPassScreenTests : MenuGame
{
    [Fact]
    public void Both_ladders_are_claimed_with_one_button_at_a_time_and_levels_can_be_bought()
    {
        Start(tokens: 40, claimed: 40, trophies: 150);
        CloseAnnouncements();
        Resolve<IResourceService>().ModifyResource("season_pass_tokens", 50);
        Resolve<IResourceService>().ModifyResource("premium", 80);
        Game.Step(3);
        if (Game.Touch.Find("ArenaLadder/Back") != null)
            Tap("ArenaLadder/Back");
        Tap("BattleTabPanel/SeasonPass");

        List<string> claimed = [];
        int shown = 0;
        while (claimed.Count < 9 && Game.Touch.Find("SeasonPassPanel/Claim") != null)
        {
            string side = Game.Touch.Find("SeasonPassPanel/Premium/Claim") != null ? "Premium" : "Free";
            Assert.True(side == "Free" || Game.Touch.Find("SeasonPassPanel/Free/Claim") == null);
            Tap($"SeasonPassPanel/{side}/Claim");
            claimed.Add(side);
            Game.Step(2);
            Game.RunUntil(() => Game.Touch.Find("UnitRevealPopup") == null, maxSeconds: 15);
            if (Game.Touch.Find("UnlockCollectablePopup/Close") != null)
            {
                Tap("UnlockCollectablePopup/Close");
                shown++;
            }
        }

        Assert.Equal(["Premium", "Free", "Premium", "Free"], claimed);
        // Gold and gems have no popup.
        Assert.Equal(2, shown);

        var pass = Resolve<ISeasonPassLadderDataProvider>();
        string Badge() => Game.Touch.Find("SeasonPassPanel/Now/Badge")!.Find<Text>()!.Content;
        Assert.Equal("2", Badge());
        Assert.Equal("0/20", Game.Touch.Find("SeasonPassPanel/Now/Progress")!.Find<Text>()!.Content);
        Tap("SeasonPassPanel/Buy");
        Tap("GenericDecisionPopup/Primary");
        RunUntilActive("SeasonPassLevelUnlockPopUp/Close");
        Tap("SeasonPassLevelUnlockPopUp/Close");
        Assert.Equal(("3", 4), (Badge(), pass.GetCurrentLevelIndex()));
        Assert.NotNull(Game.Touch.Find("SeasonPassPanel/Premium/Claim"));
        Assert.Silent(Game.Errors);
    }

    /// <summary>Above the row that offers a level for purchase, row and level indices differ.</summary>
    [Theory]
    [InlineData("4", "Level 5: Oak basket")]
    [InlineData("5", "Level 10: Rock-Candy Seer")]
    public void The_milestone_button_shows_the_next_milestone_above_the_screens_centre(string levelInTheMiddle, string shortcut)
    {
        Start(tokens: 40, claimed: 40, trophies: 150);
        CloseAnnouncements();
        Tap("BattleTabPanel/SeasonPass");
        Game.Touch.Find("SeasonPassPanel/Rows")!.Get<DynamicCulledListLayouter>()!.JumpTo(int.Parse(levelInTheMiddle) + 2, 0.5f);
        Game.Step(1);
        Assert.Equal(shortcut, Game.Touch.Find("SeasonPassPanel/Milestone/Label")!.Find<Text>()!.Content);
    }

    void StartInSeason(long end) => Start(new()
    {
        resources = [new() { id = "pve_tokens", amount = 40 }, new() { id = "trophies", amount = 200 }],
        pveProgress = new() { maxAmount = 40, lastClaimedStepId = "pve_ladder_step_4" },
        season = new() { id = "japan", iteration = 1, endDateEpoch = end },
    });

    void StartAfterTheEndOfASeason() => StartInSeason(end: 1);

    /// <summary>The first season starts with the game, but the season pass unlocks much later.</summary>
    [Fact]
    public void A_season_is_announced_even_if_it_started_before_the_last_restart()
    {
        StartInSeason(end: 1_768_000_000);
        RunUntilActive("SeasonPassStartPopUp/Continue");
        Assert.Equal("Season 1", Game.Touch.Find("SeasonPassStartPopUp/Season")!.Get<Text>()!.Content);
    }

    [Fact]
    public void Closing_the_season_announcement_with_the_back_key_still_shows_the_leaderboard_prize()
    {
        StartAfterTheEndOfASeason();
        RunUntilActive("SeasonPassStartPopUp/Continue");
        Game.Touch.Back();
        RunUntilActive("LootBoxOpeningOverviewPanel", maxSeconds: 5);
        Assert.Contains("leaderboard", Game.Touch.Find("LootBoxOpeningOverviewPanel/Note")!.Get<Text>()!.Content, StringComparison.Ordinal);
    }

    /// <summary>The prize is granted while the game is loading, before the portraits are available.</summary>
    [Fact]
    public void Made_up_players_have_different_portraits_after_a_season_has_ended()
    {
        StartAfterTheEndOfASeason();
        var rivals = Resolve<IRankingService>().RequestPlayerRanking(RankingType.Trophies).Top100;
        Assert.NotEqual(1, rivals.DistinctBy(rival => rival.PortraitId).Count());
    }
}
