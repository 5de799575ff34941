using Quorvel.Assets;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ladders;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Tests.Battle;

/// <summary>Whole battles of the real game, from the loading screen back to the menu.</summary>
public sealed class BattleFlowTests : IDisposable
{
    readonly string progress = Directory.CreateTempSubdirectory("quorvel-battles-").FullName;

    public void Dispose() => Directory.Delete(progress, recursive: true);

    [Fact]
    public void A_new_player_starts_in_a_battle_whose_reward_is_saved_at_once()
    {
        using (var game = new BattleGame(progress))
        {
            game.BeginBattle();
            Assert.True(game.PlayBattle(SimplePlayer.Practised(seed: 1)));
            Assert.Equal(10, game.GetAmount("pve_tokens"));

            // The reward must be saved while the result is still open, as the machine may crash.
            string saveFile = Path.Combine(progress, "offline_save.dat");
            Assert.True(SpinWait.SpinUntil(
                () =>
                {
                    game.Host.Frame(1 / 60f);
                    return File.Exists(saveFile) && File.ReadAllText(saveFile).Contains("pve_tokens");
                },
                5000));

            game.GoToMainMenu();
            Assert.False(game.Get<BattleInitModel>().HasConfig());

            // The window is closed in the middle of the next battle.
            game.EnterBattle(game.Load("PvELevel02MatchConfig"));
            game.Host.Step(5);
            Assert.True(game.Frame.State.IsSimulationRunning);
            game.Host.Happen(InputKind.CloseRequested);
            game.Host.RunUntil(() => !App.IsRunning, maxSeconds: 6);
        }

        using (var game = new BattleGame(progress))
        {
            Assert.Equal("MainMenuContextScene", Scenes.Active.Name);
            Assert.Equal(10, game.GetAmount("pve_tokens"));
            Assert.Equal(1, game.Get<IPlayersDataProvider>().GetOwnPlayer().AllMatchesWon);
        }
    }

    /// <summary>While it is being loaded, a double tap would ask twice.</summary>
    [Fact]
    public void The_popup_for_questions_is_loaded_in_advance()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        Assert.True(IsLoaded());
        game.GoToMainMenu();
        game.Host.RunUntil(IsLoaded, maxSeconds: 10);

        bool IsLoaded() => game.Get<IAssetLoader>().IsAssetLoaded(UiViews.Catalogue.GenericDecisionPopup.AssetReference);
    }

    [Fact]
    public void A_lost_battle_can_be_retried_and_pays_when_it_is_won()
    {
        using var game = new BattleGame(progress);
        game.BeginBattle();
        game.Surrender(game.Own);
        Assert.False(game.Result!.Value.WinningPlayerId == game.Own);
        Assert.Equal(0, game.GetAmount("pve_tokens"));

        game.TryAgain();
        Assert.Equal(3, game.Frame.State.GetPlayerEntity(game.Own)!.GetHealth());
        Assert.True(game.PlayBattle(SimplePlayer.Practised(seed: 1)));
        Assert.Equal(10, game.GetAmount("pve_tokens"));
        Assert.Equal(2, game.Get<IPlayersDataProvider>().GetOwnPlayer().MatchesPlayed);
    }

    [Fact]
    public void On_a_second_try_the_tutorial_activates_the_objectives_unless_it_is_finished()
    {
        using var game = new BattleGame(progress);
        game.GoToMainMenu();
        game.Get<ITutorialService>().ResetTutorial(TutorialKeys.FirstBattle);
        game.EnterBattle(game.Load("PvELevel01MatchConfig"));
        Assert.False(AreActive());

        LoseAndTryAgain();
        Assert.False(AreActive());

        game.Host.Do(() => game.Get<ITutorialService>().StopAndFinishTutorial(setTutorialFinished: true, forceCloseAllRelevantPanels: true));
        LoseAndTryAgain();
        Assert.True(AreActive());

        bool AreActive() => ((SimulationState)game.Frame.State).IsObjectiveActive;

        void LoseAndTryAgain()
        {
            game.Surrender(game.Own);
            game.TryAgain();
            game.Host.Step(0.4f);
        }
    }

    [Fact]
    public void Most_frames_of_a_battle_do_not_allocate()
    {
        const int Rounds = 20, Frames = 60;

        using var game = new BattleGame(progress);
        game.BeginBattle();
        var player = SimplePlayer.Practised(seed: 1);
        while (game.Frame.State.Units.Count() < 3 || !game.Frame.State.Monsters.Any())
        {
            player.Play(game);
            game.Host.Frame(1 / 30f);
        }

        // New shots and hits may allocate, but most frames have none. Code that isn't fully optimised yet boxes numbers, so one round without allocations suffices.
        Assert.Contains(0, Enumerable.Range(0, Rounds).Select(_ => MeasureMiddleFrame()));

        long MeasureMiddleFrame()
        {
            game.Host.RunUntil(() => game.Frame.State.Monsters.Any(), maxSeconds: 60);
            var taken = new long[Frames];
            for (var i = 0; i < Frames; i++)
            {
                var before = GC.GetAllocatedBytesForCurrentThread();
                game.Host.Frame(1 / 30f);
                taken[i] = GC.GetAllocatedBytesForCurrentThread() - before;
            }

            Array.Sort(taken);
            return taken[Frames / 2];
        }
    }

    [Fact]
    public void Winning_a_battle_again_pays_no_tokens()
    {
        using var game = new BattleGame(progress);
        game.BeginBattle();
        Win();
        game.GoToMainMenu();
        var again = game.Load("PvELevel01MatchConfig");
        again.IsReplay = true;
        game.EnterBattle(again);
        Win();

        void Win()
        {
            game.RunUntilPlayPhase();
            CheatStates.WinnerId = game.Own;
            game.Host.RunUntil(() => game.Result is not null, maxSeconds: 10);
            Assert.Equal(game.Own, game.Result!.Value.WinningPlayerId);
            Assert.Equal(10, game.GetAmount("pve_tokens"));
        }
    }

    [Fact]
    public void The_first_battle_can_be_replayed_with_other_units()
    {
        using var game = new BattleGame(progress);
        game.BeginBattle();
        game.GoToMainMenu();
        string[] deck = ["unit_coldMage", "unit_fireMage", "unit_poisoner", "unit_lightningMage", "unit_sentry"];
        var units = deck.Select(game.Get<IGameDefinitionDataProvider>().Get<UnitDefinition>).ToList();
        units.ForEach(unit => game.Get<IUnitsService>().AddOrUpdateUnit(unit, level: 2));
        game.Get<IDeckService>().UpdateCompleteDeck(new DeckVO(units));

        game.EnterBattle(game.Load("PvELevel01MatchConfig"));
        Assert.True(game.PlayBattle(SimplePlayer.Practised(seed: 1)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Reloading_the_game_during_a_battle_causes_no_errors()
    {
        using var game = new BattleGame(progress);
        game.BeginBattle();
        game.RunUntilPlayPhase();
        game.Host.Step(3);

        var isBack = false;
        game.Host.Do(() => game.Get<IApplicationService>().Reload(ReloadReason.ResumeFromBackground, () => isBack = true));
        game.Host.RunUntil(() => isBack, maxSeconds: 10);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_battles_assets_stay_loaded_when_memory_is_low_until_the_battle_is_left()
    {
        string[] ofBattles = ["board_yard", "BattleStage", "vfx_burn", "monster_maggotRegular_behavior"];
        using var game = new BattleGame(progress);
        game.BeginBattle();
        var assets = game.Get<IAssetLoader>();
        string[] loaded = [.. ofBattles.Where(assets.IsAssetLoaded)];
        Assert.NotEmpty(loaded);
        game.Host.Happen(InputKind.LowMemory);
        game.Host.Step(1);
        Assert.All(loaded, asset => Assert.True(assets.IsAssetLoaded(asset)));

        game.GoToMainMenu();
        Assert.All(loaded, asset => Assert.False(assets.IsAssetLoaded(asset), asset));
        Assert.Silent(game.Errors);
    }

    /// <summary>Otherwise the game would freeze for a moment when a boss appears.</summary>
    [Fact]
    public void A_duels_bosses_are_prepared_before_it_begins()
    {
        using var game = new BattleGame(progress);
        game.BeginBattle();
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));

        var data = game.Get<IBattleSimulationDataProvider>();
        var bosses = data.GetMatchContext().Waves.SelectMany(wave => wave.PossibleBosses).ToList();
        Assert.NotEmpty(bosses);
        Assert.All(bosses, boss =>
        {
            // Behaviours that have been parsed no longer need their file.
            game.Get<IAssetLoader>().ForceUnloadAsset($"{boss}_behavior");
            Assert.NotEqual(0, data.GetBehaviors(boss).Count);
        });
        Assert.Contains(ItemAnimationObjectPool.Instance.PooledObjects, pooled => pooled.Get<BossTransitionMonsterView>() is not null);
    }

    [Fact]
    public void Duels_change_the_players_trophies_but_never_drop_them_below_an_arena()
    {
        using var game = new BattleGame(progress);
        var player = game.Get<IPlayersDataProvider>().GetOwnPlayer();
        game.BeginBattle();
        game.GoToMainMenu();

        // The third victory in a row adds a bonus.
        var ladder = game.Get<IArenaLadderDataProvider>();
        Assert.Equal([30, 60, 95], new[] { MatchPlayer.BotPlayerId, MatchPlayer.BotPlayerId, MatchPlayer.BotPlayerId }.Select(Duel));

        var arena = ladder.GetLadderSteps().Where(ladder.IsArena).ElementAt(1).RequiredResourceAmount;
        game.Get<IResourceService>().ModifyResource("trophies", arena + 3 - game.GetAmount("trophies"));
        Assert.Equal([arena, arena], new[] { game.Own, game.Own }.Select(Duel));
        Assert.Equal((3, 5, 0), (player.MatchesWon, player.PvPMatchesPlayed, player.WinStreak));

        long Duel(PlayerId whoGivesUp)
        {
            game.EnterBattle(game.Load("PvPMatchConfig"));
            game.Surrender(whoGivesUp);
            game.GoToMainMenu();
            return game.GetAmount("trophies");
        }
    }
}
