using Newtonsoft.Json.Linq;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Offline;
using Quorvel.Quests;
using Quorvel.Rewards;
using Quorvel.SeasonPass;
using Quorvel.Spells;
using Quorvel.Start;

namespace Quorvel.Tests.Offline;

public sealed class SaveTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("quorvel-save-").FullName;
    HeadlessHost game = null!;

    string SaveFile => Path.Combine(folder, "offline_save.dat");

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(folder, true);
    }

    static T Resolve<T>() where T : class => MainScene.Resolve<T>();

    /// <summary>Determines the cards that the player finds in chests.</summary>
    static long LuckOfPlayer() => Resolve<IPlayersDataProvider>().GetOwnPlayer().RandomSeed;

    void Start()
    {
        game?.Dispose();
        game = GameFiles.Load(folder);
    }

    void Save()
    {
        Task saving = null!;
        game.Do(() => saving = Resolve<OfflineModeService>().SaveOfflineProgress());
        WaitFor(() => saving.IsCompleted);
    }

    /// <summary>Sleeps between frames, because the disk needs real time, not game time.</summary>
    void WaitFor(Func<bool> condition)
    {
        for (int i = 0; i < 10_000 && !condition(); i++)
        {
            Thread.Sleep(1);
            game.Frame();
        }
        Assert.True(condition());
    }

    [Fact]
    public void Progress_survives_a_restart()
    {
        Start();
        Resolve<IResourceService>().ModifyResource("gold", 1234);
        Resolve<IPlayerService>().ChangeDisplayName("Ladle", 0);
        long gold = Resolve<IResourcesDataProvider>().GetResourceAmount("gold");
        long luck = LuckOfPlayer();
        Save();
        Assert.Silent(game.Errors);

        Start();
        Assert.Equal(gold, Resolve<IResourcesDataProvider>().GetResourceAmount("gold"));
        Assert.Equal(("Ladle", luck), (Resolve<IPlayersDataProvider>().GetOwnPlayer().DisplayName, LuckOfPlayer()));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Progress_survives_a_reload_and_a_deleted_save_is_kept_as_a_backup()
    {
        Start();
        long atStart = Resolve<IResourcesDataProvider>().GetResourceAmount("gold"), luck = LuckOfPlayer();
        Resolve<IResourceService>().ModifyResource("gold", 1234);
        Reload(ReloadReason.LocaleChange);
        Assert.Equal((atStart + 1234, luck), (Resolve<IResourcesDataProvider>().GetResourceAmount("gold"), LuckOfPlayer()));

        game.Do(Resolve<IOfflineProgress>().DeleteProgress);
        Reload(ReloadReason.Cheat);
        Assert.Equal(atStart, Resolve<IResourcesDataProvider>().GetResourceAmount("gold"));
        Assert.NotEqual(luck, LuckOfPlayer());
        Assert.Null(game.Touch.Find("AlertPopup"));
        string aside = Assert.Single(Directory.GetFiles(Path.GetDirectoryName(SaveFile)!, "*.deleted-*"));
        Assert.Contains($"{atStart + 1234}", File.ReadAllText(aside));
        Assert.Silent(game.Errors);
    }

    void Reload(ReloadReason reason)
    {
        bool isBack = false;
        game.Do(() => Resolve<IApplicationService>().Reload(reason, () => isBack = true));
        game.RunUntil(() => isBack, maxSeconds: 10);
        WaitFor(() => Resolve<OfflineModeService>().HasLoadingFinished());
    }

    [Fact]
    public void Closing_the_window_saves_first()
    {
        Start();
        Resolve<IResourceService>().ModifyResource("gold", 1234);
        long gold = Resolve<IResourcesDataProvider>().GetResourceAmount("gold");
        game.Happen(InputKind.CloseRequested);
        WaitFor(() => !App.IsRunning);

        Start();
        Assert.Equal(gold, Resolve<IResourcesDataProvider>().GetResourceAmount("gold"));
    }

    /// <summary>The save of a real player with nothing left to claim: names, order and numbers must not change.</summary>
    [Fact]
    public void Loading_and_saving_preserves_the_file()
    {
        string everything = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Offline", "Everything.json"));
        File.WriteAllText(SaveFile, everything);
        Start();
        game.RunUntil(() => Scenes.Active.Name == "MainMenuContextScene", maxSeconds: 30);
        game.Step(1);
        Save();

        Assert.Equal(everything.TrimEnd(), File.ReadAllText(SaveFile));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_career_saved_between_two_stages_continues()
    {
        File.WriteAllText(SaveFile, """{ "questLines": [ { "id": "career_quest_stage_2", "state": 3, "tasks": [] } ] }""");
        Start();
        var current = Resolve<IQuestDataProvider>().GetCurrent()!;
        Assert.Equal(("career_quest_stage_3", Quorvel.Data.Tasks.QuestlineState.Accepted), (current.DefinitionId, current.State));
    }

    [Fact]
    public void Progress_made_during_a_save_is_saved_too()
    {
        Start();
        var hub = Resolve<IMessageHubService>();
        game.Do(() =>
        {
            hub.Publish(new RewardMessages.RewardsCollectionCompleted());
            Resolve<IResourceService>().ModifyResource(Resolve<IGameDefinitionDataProvider>().Get<ResourceDefinition>("gold"), 100);
            hub.Publish(new RewardMessages.RewardsCollectionCompleted());
        });
        game.RunUntil(() => File.Exists(SaveFile) && FieldJson.Read<OfflineSavegame>(File.ReadAllText(SaveFile))!.resources!.Exists(r => r is { id: "gold", amount: 100 }), 5);
    }

    [Fact]
    public void Unknown_entries_are_skipped_and_the_file_is_kept()
    {
        string before = """
            {
              "resources": [ { "id": "rubies", "amount": 5 }, { "id": "gold", "amount": 70 } ],
              "inventory": [ { "id": "spoon", "amount": 1 } ]
            }
            """;
        CheckGoldIsBackAndTheFileIsKept(before);
    }

    [Theory]
    [InlineData("""{ "resources": [ null, { "id": "gold", "amount": 70 } ] }""")]
    [InlineData("""{ "resources": [ { "id": "gold", "amount": 70 } ], "pets": [ { "id": "mouse" } ] }""")]
    [InlineData("""{ "resources": [ { "id": "gold", "amount": 70, "isShiny": true } ] }""")]
    [InlineData("""{ "resources": [ { "id": "gold", "amount": 70 }, 5 ], "rooms": "many", "player": { "PortraitId": null, "WinStreak": 1e99 } }""")]
    public void Unreadable_entries_are_skipped_and_the_file_is_kept(string before)
    {
        CheckGoldIsBackAndTheFileIsKept(before);
        Assert.Silent(game.Errors);
    }

    void CheckGoldIsBackAndTheFileIsKept(string before)
    {
        File.WriteAllText(SaveFile, before);
        Start();

        Assert.Equal(70, Resolve<IResourcesDataProvider>().GetResourceAmount("gold"));
        Save();
        Assert.Equal(before, File.ReadAllText(Assert.Single(Directory.GetFiles(folder, "offline_save.dat.incomplete-*"))));
    }

    /// <summary>If the game design no longer has a player's ladder step, the player must not be paid again for the others.</summary>
    [Theory]
    [InlineData("arena", "trophies", 120, "arena_ladder_step_100")]
    [InlineData("pve", "pve_tokens", 40, "pve_ladder_step_4")]
    public void An_unknown_claimed_step_is_replaced_with_the_highest_reached_one(string ladder, string resource, long amount, string claimed)
    {
        File.WriteAllText(SaveFile, $$"""
            {
              "resources": [ { "id": "{{resource}}", "amount": {{amount}} } ],
              "{{ladder}}Progress": { "maxAmount": {{amount}}, "lastClaimedStepId": "a step of last year" }
            }
            """);
        Start();

        ILadderDataProvider found = ladder == "arena" ? Resolve<IArenaLadderDataProvider>() : Resolve<IPveLadderDataProvider>();
        Assert.Equal(claimed, found.GetLadderProgress().LastClaimedStep!.Id);
        Assert.Single(Directory.GetFiles(folder, "offline_save.dat.incomplete-*"));
    }

    /// <summary>The test host's clock starts in January 2026.</summary>
    [Theory]
    [InlineData(1_800_000_000, "cheese", 3, 50, "season_pass_ladder_free_step_0")]
    [InlineData(1_700_000_000, null, 4, 0, "season_pass_ladder_free_step_-1")]
    public void A_season_that_expired_while_the_game_was_closed_is_replaced(
        long end, string? season, long iteration, long tokens, string claimed)
    {
        File.WriteAllText(SaveFile, $$"""
            {
              "resources": [ { "id": "season_pass_tokens", "amount": 50 } ],
              "freeSeasonPassProgress": { "maxAmount": 50, "lastClaimedStepId": "season_pass_ladder_free_step_0" },
              "premiumSeasonPassProgress": { "maxAmount": 50, "lastClaimedStepId": "season_pass_ladder_premium_step_1" },
              "season": { "id": "cheese", "iteration": 3, "endDateEpoch": {{end}} }
            }
            """);
        Start();

        var pass = Resolve<ISeasonPassLadderDataProvider>();
        var free = pass.GetFreeLadderProgress();
        Assert.Equal((season ?? pass.GetSeasonName(), iteration), (pass.GetSeasonName(), pass.GetSeasonIteration()));
        Assert.Equal((tokens, tokens, claimed), (free.CurrentProgress, free.MaxProgress, free.LastClaimedStep!.Id));
        Assert.False(pass.IsSeasonExpired());
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Duplicate_spells_in_the_file_are_equipped_once()
    {
        File.WriteAllText(SaveFile, """{ "spells": ["spell_petrify", "", "spell_petrify"] }""");
        Start();
        Assert.Null(Resolve<ISpellDataProvider>().GetEquippedSpell(1));
    }

    [Theory]
    [InlineData("""{ "deckUnits": [] }""", "unit_archer 1, unit_sentry 1")]
    [InlineData("""{ "deckUnits": ["unit_nobody", null] }""", "unit_archer 1, unit_sentry 1")]
    [InlineData(
        """{ "units": [{ "id": "unit_archer", "level": 999 }, { "id": "unit_sentry", "level": -3 }], "deckUnits": ["unit_sentry", "unit_archer", "unit_sentry"] }""",
        "unit_sentry 1, unit_archer 15")]
    [InlineData(
        """{ "units": [{ "id": "unit_frost", "level": 2 }], "deckUnits": ["unit_removed", "unit_frost"] }""", "unit_frost 2, unit_archer 1")]
    public void An_invalid_deck_in_the_file_is_repaired(string saved, string deck)
    {
        File.WriteAllText(SaveFile, saved);
        Start();

        var units = Resolve<IUnitsDataProvider>();
        Assert.Equal(deck, string.Join(", ", Resolve<IDeckDataProvider>().GetDeck().GetOccupiedSlots()
            .Select(unit => $"{unit.DefinitionId} {units.GetUnit(unit.DefinitionId)!.Level}")));
        Assert.Silent(game.Errors);
    }

    /// <summary>Wrong numbers are acceptable, but the game must never get stuck while loading.</summary>
    [Theory]
    [InlineData(JTokenType.Integer, "-5")]
    [InlineData(JTokenType.Integer, "2000000000")]
    [InlineData(JTokenType.Integer, "9223372036854775807")]
    [InlineData(JTokenType.Integer, "null")]
    [InlineData(JTokenType.Float, "-1.0")]
    [InlineData(JTokenType.Float, "1e300")]
    [InlineData(JTokenType.String, "null")]
    [InlineData(JTokenType.String, "'nobody'")]
    [InlineData(JTokenType.Array, "[null]")]
    public void The_game_starts_whatever_values_the_file_contains(JTokenType kind, string nonsense)
    {
        var everything = JToken.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Offline", "Everything.json")));
        foreach (var value in everything.SelectTokens("$..*").Where(token => token.Type == kind).ToList())
            value.Replace(JToken.Parse(nonsense));
        File.WriteAllText(SaveFile, everything.ToString());

        Start();
        game.RunUntil(() => Scenes.Active.Name.EndsWith("ContextScene", StringComparison.Ordinal), maxSeconds: 30);
        game.Step(1);
    }

    [Theory]
    [InlineData("""{ "player": { "DisplayName": "Lad""")]
    [InlineData("""{ "resources": [ { "id": "gold", "amount": 70 }""")]
    [InlineData("""{ "resources": [] } }""")]
    [InlineData("null")]
    public void A_damaged_file_is_set_aside_and_the_game_starts(string damaged)
    {
        File.WriteAllText(SaveFile, damaged);
        Start();

        Assert.Equal(damaged, File.ReadAllText(Assert.Single(Directory.GetFiles(folder, "offline_save.dat.damaged-*"))));
        Assert.Single(game.Errors);
        Save();
        Assert.NotNull(FieldJson.Read<OfflineSavegame>(File.ReadAllText(SaveFile)));
    }
}
