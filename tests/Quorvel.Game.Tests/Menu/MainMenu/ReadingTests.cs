using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Offline;
using Quorvel.PowerUps;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Tests.MainMenu;

/// <summary>Checks the texts that a returning player reads on the menu's screens. They may be wrong even if all underlying numbers are correct.</summary>
public sealed class ReadingTests : MenuGame
{
    [Theory]
    [InlineData("BattleTabPanel/Deck/Card", "UnitInfoPopup/Buttons/Upgrade", "Upgrade 50")]
    [InlineData("BattleTabPanel/Deck/Card", "UnitInfoPopup/Rows", "Aims at First Damage 18 +2 Attacks per second 1 Range 4")]
    [InlineData("BattleTabPanel/SeasonPass", "SeasonPassPanel/Row[3]", "x3 Common cards x6 Common cards 1")]
    [InlineData("BattleTabPanel/Training", "TrainingRoomPanel/Available", "Lv. 1 10/4 Lv. 2 0/8 Lv. 4 0/25 Lv. 3 0/7 Lv. 6 0/12 Lv. 5 0/4")]
    [InlineData("BattleTabPanel/Training", "TrainingRoomPanel/unit_priestess", "Not found")]
    [InlineData("BattleTabPanel/Training", "TrainingRoomPanel/unit_trickster", "Locked")]
    [InlineData(
        "BattleTabPanel/Training > TrainingRoomPanel/Content/unit_chemist > TrainingRoomPanel/Selected/Select > TrainingRoomPanel/Seat1",
        "TrainingRoomPanel/Seat1/Level", "Lv. 6")]
    [InlineData("MainMenuBottomBar/Events", "EventsTabPanel/End", "65 150 Gold x5 Common cards Collect")]
    [InlineData("MainMenuBottomBar/Castle > Castle/room_crafting/Touch", "CraftingRoomPanel/Progress/Time", "1h 59m")]
    [InlineData("MainMenuBottomBar/Castle > Castle/room_crafting/Touch", "CraftingRoomPanel/Progress/AddMost", "+2")]
    [InlineData("BattleTabPanel/Profile/Burger", "BattleTabPanel/Profile/Trophies", "400")]
    [InlineData("BattleTabPanel/Arena", "ArenaLadder/Missing", "15")]
    [InlineData("BattleTabPanel/Arena > ArenaLadder/Claim", "UnlockCollectablePopup", "x7 Walnut Catapult Rare card Lv. 1 6/2 Ready for an upgrade")]
    [InlineData("BattleTabPanel/Arena > ArenaLadder/Leaderboard", "LeaderboardPanel/Row/Rank", "79")]
    [InlineData("BattleTabPanel/Arena > ArenaLadder/Leaderboard > LeaderboardPanel/Prizes", "LeaderboardRewardsPopup/Range[3]", "11-50 250 x18 x4")]
    public void Screen_shows_the_correct_texts(string way, string place, string expected)
    {
        Begin();
        foreach (string button in way.Split(" > "))
            Tap(button);
        Assert.Equal(expected, AllTextOf(place));
    }

    [Fact]
    public void Trophy_event_marks_only_the_prize_that_it_will_pay()
    {
        long end = new DateTimeOffset(2026, 1, 2, 12, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
        Start(new OfflineSavegame
        {
            resources = [new() { id = "pve_tokens", amount = 40 }, new() { id = "trophies", amount = 600 }],
            pveProgress = new() { maxAmount = 40, lastClaimedStepId = "pve_ladder_step_4" },
            trophyEvent = new() { isActive = true, endsAtEpoch = end, currentProgress = 310, lastProgress = 280 },
        });
        CloseAnnouncements();
        Tap("MainMenuBottomBar/Events");
        Assert.Equal("300 x4 40", AllTextOf("Tiers/Tier[2]"));
        Assert.Equal(["300"], from i in Enumerable.Range(0, 5) where Game.Touch.Find($"Tiers/Tier[{i}]/Prize") is not null select AllTextOf($"Tiers/Tier[{i}]/Amount"));
    }

    [Fact]
    public void Leaderboard_never_shortens_critical_damage()
    {
        string[] heroes =
        [
            "alchemist", "archer", "banner", "bombardier", "catapult", "chemist", "coldMage", "crystalmancer", "engineer", "fireMage", "frost", "hunter",
            "lightningMage", "mushroomMage", "poisoner", "portalMage", "priestess", "sentry", "sharpShooter", "stickySituation", "trickster", "vampire",
        ];
        Start(new OfflineSavegame
        {
            units = [.. heroes.Select(id => new OfflineSavegame.Unit { id = "unit_" + id, level = 15 })],
            resources = [new() { id = "pve_tokens", amount = 40 }],
            pveProgress = new() { maxAmount = 40, lastClaimedStepId = "pve_ladder_step_4" },
        });
        Tap("BattleTabPanel/Training");
        string damage = AllTextOf("TrainingRoomPanel/CriticalDamage/Amount");
        Game.Touch.Back();
        Game.Step(1);
        Tap("BattleTabPanel/Arena");
        Tap("ArenaLadder/Leaderboard");
        Tap("LeaderboardPanel/Critical");
        Assert.Equal(("1310%", "1310%"), (damage, AllTextOf("LeaderboardPanel/Row/Score")));
    }

    [Fact]
    public void Trophies_are_never_shortened_where_they_unlock_something()
    {
        Start(new OfflineSavegame
        {
            resources = [new() { id = "pve_tokens", amount = 40 }, new() { id = "trophies", amount = 1320 }],
            pveProgress = new() { maxAmount = 40, lastClaimedStepId = "pve_ladder_step_4" },
            arenaProgress = new() { maxAmount = 1320, lastClaimedStepId = "arena_ladder_step_1275" },
        });
        CloseAnnouncements();
        Tap("BattleTabPanel/Arena");
        Tap("ArenaLadder/Player/Portrait");
        Assert.Equal("You have 1320 You keep at least 1000 Win duels to get trophies", AllTextOf("ArenaLadder/Tooltip"));

        var powerUp = Resolve<IGameDefinitionDataProvider>().Get<PowerUpDefinition>("powerUp_multiDamage");
        var step = Resolve<IArenaLadderDataProvider>().GetLadderSteps().Find(step => step.RequiredResourceAmount == powerUp.UnlockTrophies);
        Game.Do(() => Resolve<IUiService>().Open(new CollectableUiData { PowerUpDefinition = powerUp, LadderStep = step }));
        Game.Do(() => Resolve<IUiService>().Open(new PowerUpViewData(powerUp, Icon: null, Locked: true)));
        Game.Step(1);
        Assert.Equal(
            ("Yours at 1350 Trophies", "Opens at 1350 trophies"), (AllTextOf("CollectableInfoPopup/Requirement"), AllTextOf("PowerupInfoPopup/Opens")));
    }

    /// <summary>Starts with six heroes of different levels, fewer trophies than the player once had, a finished trophy event, and a full pot.</summary>
    void Begin()
    {
        string[] heroes = ["unit_archer", "unit_sentry", "unit_frost", "unit_hunter", "unit_vampire", "unit_chemist"];
        // The time at which headless games start.
        long now = new DateTimeOffset(2026, 1, 1, 12, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
        Start(new OfflineSavegame
        {
            units = [.. heroes.Select((id, i) => new OfflineSavegame.Unit { id = id, level = i + 1 })],
            deckUnits = [.. heroes.Take(5)],
            resources =
            [
                new() { id = "gold", amount = 500 }, new() { id = "unit_archer", amount = 10 },
                new() { id = "pve_tokens", amount = 40 }, new() { id = "trophies", amount = 400 },
                new() { id = "elixir", amount = 100 }, new() { id = "wood", amount = 20 },
            ],
            pveProgress = new() { maxAmount = 40, lastClaimedStepId = "pve_ladder_step_4" },
            arenaProgress = new() { maxAmount = 460, lastClaimedStepId = "arena_ladder_step_340" },
            trophyEvent = new() { endsAtEpoch = now + 3600, currentProgress = 65, lastProgress = 65 },
            craftingSpellId = "spell_petrify",
            productions = [new() { sourceId = "room_crafting", startedAtEpoch = now - 30, durationSeconds = 7200 }],
        });
        CloseAnnouncements();
        Game.Step(1);
    }

    /// <summary>All visible text of an object.</summary>
    string AllTextOf(string place)
    {
        List<Text> texts = [];
        Game.Touch.Find(place)?.FindAll(texts);
        return string.Join(' ', texts.Select(text => text.Content).Where(text => text.Length > 0));
    }
}
