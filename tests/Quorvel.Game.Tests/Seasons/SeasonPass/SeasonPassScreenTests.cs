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
    public void One_button_at_a_time_leads_up_both_ladders_and_levels_can_be_bought()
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
        // Gold and gems only fly.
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

    /// <summary>Above the row in which a level is for sale, rows and levels are counted differently.</summary>
    [Theory]
    [InlineData("4", "Level 5: Oak basket")]
    [InlineData("5", "Level 10: Rock-Candy Seer")]
    public void The_shortcut_leads_to_the_next_great_reward_above_the_middle_of_the_screen(string levelInTheMiddle, string shortcut)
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

    /// <summary>The first season begins with the game, but its pass opens much later.</summary>
    [Fact]
    public void A_season_is_announced_also_to_those_who_have_closed_the_game_since_it_began()
    {
        StartInSeason(end: 1_768_000_000);
        RunUntilActive("SeasonPassStartPopUp/Continue");
        Assert.Equal("Season 1", Game.Touch.Find("SeasonPassStartPopUp/Season")!.Get<Text>()!.Content);
    }

    [Fact]
    public void Who_puts_the_announcement_away_with_the_back_key_still_sees_the_prize_of_his_rank()
    {
        StartAfterTheEndOfASeason();
        RunUntilActive("SeasonPassStartPopUp/Continue");
        Game.Touch.Back();
        RunUntilActive("LootBoxOpeningOverviewPanel", maxSeconds: 5);
        Assert.Contains("leaderboard", Game.Touch.Find("LootBoxOpeningOverviewPanel/Note")!.Get<Text>()!.Content, StringComparison.Ordinal);
    }

    /// <summary>The prize is paid while the game loads, before there are any pictures.</summary>
    [Fact]
    public void Rivals_keep_their_faces_when_a_season_has_ended()
    {
        StartAfterTheEndOfASeason();
        var rivals = Resolve<IRankingService>().RequestPlayerRanking(RankingType.Trophies).Top100;
        Assert.NotEqual(1, rivals.DistinctBy(rival => rival.PortraitId).Count());
    }
}
