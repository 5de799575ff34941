using System.Globalization;
using System.Numerics;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Debug;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using Quorvel.Spells;
using Quorvel.Ui;

namespace Quorvel.Tests.Battle;

/// <summary>Plays battles only through their screens, by simulated touches.</summary>
public sealed class BattleScreenTests : IDisposable
{
    readonly BattleGame game = new();

    public void Dispose() => game.Dispose();

    void Tap(string path)
    {
        // The result of a defeat is invisible at first.
        game.Host.RunUntil(() => Scenes.FindActive(path.Split('/')[0]) is { } view && view.Get<Canvas>() is not { Enabled: false }, maxSeconds: 20);
        game.Host.Step(0.6f);
        Input.Script.Tap(path);
        game.Host.Step(0.6f);
    }

    static bool IsOpen(string view) => Scenes.FindActive(view) is not null;

    static string TextOf(string path) => Scenes.FindActive(path)!.Get<Text>()!.Content;

    void PlayUntil(SimplePlayer player, Func<bool> condition) => game.Host.RunUntil(
        () =>
        {
            player.Play(game);
            return condition();
        },
        maxSeconds: 200);

    [Fact]
    public void Surrendering_asks_for_confirmation_in_a_paused_battle_and_allows_a_retry()
    {
        game.BeginBattle();
        game.RunUntilPlayPhase();
        Tap("BattleHudPanel/Speed/Button");
        Assert.Equal(2, Time.Scale);

        Tap("BattleHudPanel/Surrender");
        var tick = game.Frame.Tick;
        game.Host.Step(1);
        Assert.Equal(tick, game.Frame.Tick);
        Assert.Equal(("No", "Yes"), (TextOf("Primary/Label"), TextOf("Secondary/Label")));
        Tap("GenericDecisionPopup/Primary");
        Assert.True(game.Frame.Tick > tick, "The battle must continue after answering No.");

        Tap("BattleHudPanel/Surrender");
        tick = game.Frame.Tick;
        Input.Script.Back();
        game.Host.Step(1);
        Assert.True(game.Frame.Tick > tick, "The back key must also count as No.");

        Input.Script.Back();
        game.Host.Step(0.6f);
        tick = game.Frame.Tick;
        game.Host.Step(1);
        Assert.Equal(tick, game.Frame.Tick);
        Tap("GenericDecisionPopup/Primary");
        Assert.True(game.Frame.Tick > tick, "The battle must continue if the player does not leave the game.");

        Tap("BattleHudPanel/Surrender");
        Tap("GenericDecisionPopup/Secondary");
        Assert.Equal(1, Time.Scale);
        Tap("PvEBattleResultRewardPopup/TryAgain");
        Assert.False(IsOpen("PvEBattleResultRewardPopup"));
        Assert.Equal(3, game.Frame.State.GetPlayerEntity(game.Own)!.GetHealth());
        Assert.True(game.Frame.State.IsSimulationRunning);

        Tap("BattleHudPanel/Surrender");
        Tap("GenericDecisionPopup/Secondary");
        game.Host.RunUntil(() => IsOpen("PvEBattleResultRewardPopup"), maxSeconds: 10);
        var result = Scenes.FindActive("PvEBattleResultRewardPopup")!.Get<Canvas>()!;
        Input.Script.Back();
        game.Host.RunUntil(() => result.Enabled, maxSeconds: 2);
        Assert.True(Scenes.FindActive("PvEBattleResultRewardPopup/Table")!.Get<Image>()!.Color.A < 0.5f, "The blur must fade in with the result.");
        Input.Script.Back();
        Input.Script.Tap("PvEBattleResultRewardPopup/Continue");
        game.Host.Step(0.6f);
        Assert.True(IsOpen("PvEBattleResultRewardPopup"), "A key or tap meant for the battle must not close its result.");
        Input.Script.Back();
        game.Host.RunUntil(() => Scenes.Active.Name == "MainMenuContextScene", maxSeconds: 10);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_battle_waits_for_the_answer_to_a_question_opened_on_its_loading_screen()
    {
        game.GoToMainMenu();
        game.Get<BattleInitService>().EnterBattle(game.Load("PvELevel01MatchConfig"));
        game.Host.RunUntil(() => Scenes.Active.Name == "BattleContextScene", maxSeconds: 10);
        Input.Script.Back();
        game.Host.RunUntil(() => IsOpen("BattleHudPanel"), maxSeconds: 10);
        game.Host.Step(2);
        Assert.Equal(0u, game.Frame.Tick);
        Tap("GenericDecisionPopup/Primary");
        Assert.True(game.Frame.Tick > 0);
    }

    [Theory]
    [InlineData("PvELevel01MatchConfig")]
    [InlineData("PvPMatchConfig")]
    public void Battles_against_monsters_or_the_bot_are_paused_until_the_last_alert_is_closed(string config)
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load(config));
        game.RunUntilPlayPhase();
        var hub = game.Get<IMessageHubService>();
        hub.Publish(new AlertMessages.Info("", "", ButtonAction: null, ButtonText: null));
        hub.Publish(new AlertMessages.Info("", "", ButtonAction: null, ButtonText: null));
        game.Host.RunUntil(() => IsOpen("GenericDecisionPopup"), maxSeconds: 5);

        // A tutorial that had paused the battle resumes it.
        hub.Publish(new BattleMessages.PauseBattleMessage(IsPaused: false));
        var tick = game.Frame.Tick;
        game.Host.Step(1);
        Assert.Equal(tick, game.Frame.Tick);

        game.Host.Touch.Tap("GenericDecisionPopup[1]/Primary");
        game.Host.Step(1);
        Assert.Equal(tick, game.Frame.Tick);
        Tap("GenericDecisionPopup/Primary");
        Assert.True(game.Frame.Tick > tick);
    }

    [Fact]
    public void A_lost_duels_result_opens_at_once_but_shows_the_end_before_it_names_the_reason()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.Host.RunUntil(() => game.Result is not null, maxSeconds: 400);
        var result = Scenes.FindActive("BattleResultPanel")!.Get<Canvas>()!;
        game.Host.Step(0.9f);
        Assert.False(result.Enabled);
        game.Host.RunUntil(() => result.Enabled, maxSeconds: 0.5f);
        Assert.True(Scenes.FindActive("BattleResultPanel/Table")!.Get<Image>()!.Color.A < 0.5f, "The blur must fade in with the result.");
        game.Host.Step(1.1f);
        Assert.Matches(@"^(The boss got through|Your last heart went to): \w", TextOf("Reason/Text"));
    }

    [Theory]
    [InlineData(false, "Your last heart went to: Crate Crawler")]
    [InlineData(true, "You lost the frenzy, and your last heart to: Crate Crawler")]
    public void The_result_only_mentions_a_frenzy_if_the_player_has_lost_it(bool hasLostFrenzy, string reason)
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        if (hasLostFrenzy)
        {
            CheatStates.FrenzyModeActive = true;
            game.Host.Step(0.1f);
            game.Frame.State.GetSystemState<FrenzyModeSystemState>().FrenzyModeWinner = MatchPlayer.BotPlayerId;
        }

        game.LetThrough("monster_miniBossRegular");
        game.Host.RunUntil(() => IsOpen("BattleResultPanel"), maxSeconds: 10);
        game.Host.Step(0.5f);
        Assert.Equal(reason, TextOf("Reason/Text"));
    }

    [Fact]
    public void Nobody_wins_a_duel_in_which_both_players_lose_their_last_heart_at_once()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        foreach (var player in game.Frame.State.Players)
            game.LetThrough("monster_miniBossRegular", player.OwnerId);
        game.Host.RunUntil(() => IsOpen("BattleResultPanel"), maxSeconds: 10);
        Assert.Equal(PlayerId.Invalid, game.Result!.Value.WinningPlayerId);
        Assert.Null(game.Host.Touch.Find("BattleResultPanel/Won"));
        Assert.NotNull(game.Host.Touch.Find("BattleResultPanel/Lost[1]"));
    }

    [Fact]
    public void A_duel_that_ends_while_the_boss_arrives_is_left_without_an_error()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.Host.RunUntil(() => IsOpen("BossBattleTransitionView"), maxSeconds: 100);
        CheatStates.WinnerId = game.Own;
        game.Host.Step(0.1f);
        game.GoToMainMenu();
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void The_arrival_of_the_boss_ends_before_it_starts_to_walk_even_at_10_FPS()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        game.Host.RunUntil(
            () =>
            {
                // Monsters fly into one boss only. The other waits.
                var state = (SimulationState)game.Frame.State;
                foreach (var pest in state.Monsters.Where(pest => pest.OwnerId != game.Own).ToList())
                    state.RemoveEntity(pest.EntityId, EntityType.Monster);
                return IsOpen("BossBattleTransitionView");
            },
            maxSeconds: 100);
        while (game.Frame.State.GetCurrentWavePhase() == WavePhaseType.BossMonsterIntroduction)
            game.Host.Frame(0.1f);
        Assert.False(IsOpen("BossBattleTransitionView"));
    }

    [Fact]
    public void A_boss_waits_two_seconds_whether_or_not_monsters_fly_into_it()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        game.Host.RunUntil(() => game.Frame.State.Monsters.Any(), maxSeconds: 10);
        game.Frame.State.GetSystemState<WaveSystemState>().WaveBossDefinitionId = "monster_bossMadLarva";
        var own = game.Frame.State.Monsters.OfType<MonsterEntity>().First(monster => monster.OwnerId == game.Own);
        game.Get<IMessageHubService>().Publish(new SimulationMessages.MonstersClearedMessage([own]));
        var bosses = new List<BossTransitionView>();
        Engine.Components.All(bosses);
        var waits = bosses.ConvertAll(boss => boss.ItemAnimationContainer.Animation.GetFirst<Manual>()!);
        Assert.Equal(2, waits.Count);
        game.Host.RunUntil(() => waits.TrueForAll(wait => wait.IsPlaying), maxSeconds: 2);
        game.Host.Step(1.8f);
        Assert.All(waits, wait => Assert.True(wait.IsPlaying));
        game.Host.Step(0.3f);
        Assert.All(waits, wait => Assert.False(wait.IsPlaying));
    }

    [Theory]
    [InlineData("monster_bossMadLarva")]
    [InlineData("monster_bossRadioactiveFirefly")]
    public void A_boss_gains_the_health_of_the_monsters_left_on_its_side(string bossId)
    {
        const int MostPests = 50;

        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        game.Frame.State.GetSystemState<WaveSystemState>().WaveBossDefinitionId = bossId;
        game.Host.RunUntil(() => IsOpen("BossBattleTransitionView"), maxSeconds: 100);
        var arriving = new List<BossTransitionView>();
        Engine.Components.All(arriving);
        var promised = arriving.ToDictionary(view => view.PlayerId, view => view.TargetItem.MaxAmount);
        game.Host.RunUntil(
            () => game.Frame.State.GetCurrentWavePhase() == WavePhaseType.BossMonster && game.Frame.State.Monsters.Count() == 2, maxSeconds: 20);
        // Each monster's contribution may be rounded down.
        Assert.All(game.Frame.State.Monsters, boss => Assert.InRange(
            (long)((HealthComponent)boss.Health).BaseValue, promised[boss.OwnerId], promised[boss.OwnerId] + MostPests));
    }

    [Fact]
    public void A_monster_killed_in_the_last_tick_does_not_fly_into_the_boss()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        game.Frame.State.GetSystemState<WaveSystemState>().WaveBossDefinitionId = "monster_bossMadLarva";
        game.Host.Do(() => Assert.Null(DebugPanel.Instance.Press("Set Wave Timer to 0")));
        game.Frame.State.Monsters.OfType<MonsterEntity>().First()
            .AddModifier(new DamageValueModifier(game.Frame.Tick, EntityId.Invalid, ModifierTag.Damage, 1000, isCritical: false, DamageType.Regular));
        game.Host.RunUntil(() => IsOpen("BossBattleTransitionView"), maxSeconds: 1);

        var flying = new List<BossTransitionMonsterView>();
        Engine.Components.All(flying);
        Assert.NotEmpty(flying);
        Assert.All(flying, view => Assert.DoesNotContain("-", view.Owner.Find<Text>(Search.Children)!.Content));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_time_until_the_boss_comes_includes_the_warm_up(bool isStartedEarly)
    {
        EnterWaveWithBoss();
        if (isStartedEarly)
            Tap("SkipWarmupButtons/Push");

        game.Host.Frame();
        var shown = TimeSpan.ParseExact(TextOf("Boss/Timer"), @"mm\:ss", CultureInfo.InvariantCulture).TotalSeconds;
        var tick = game.Frame.Tick;
        game.Host.RunUntil(() => game.Frame.State.GetCurrentWavePhase() == WavePhaseType.BossMonsterIntroduction, maxSeconds: 60);
        Assert.Equal(shown, (game.Frame.Tick - tick) / Config.TickRateInHz);
    }

    [Fact]
    public void The_debug_option_that_ends_a_wave_takes_its_warm_up_into_account()
    {
        EnterWaveWithBoss();
        game.Host.RunUntil(() => game.Frame.State.GetCurrentWavePhase() == WavePhaseType.NormalMonster, maxSeconds: 20);
        game.Host.Do(() => Assert.Null(DebugPanel.Instance.Press("Set Wave Timer to 0")));
        game.Host.Step(0.1f);
        Assert.Equal(WavePhaseType.BossMonsterIntroduction, game.Frame.State.GetCurrentWavePhase());
    }

    /// <summary>Returns during the warm-up, as soon as it can be skipped.</summary>
    void EnterWaveWithBoss()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvELevel04MatchConfig"));
        var waves = game.Frame.State.GetSystemState<WaveSystemState>();
        waves.CurrentWave = 4;
        waves.Phase = new(WavePhaseType.NormalMonster, DurationInTicks: 0, game.Frame.Tick);
        game.Host.RunUntil(() => IsOpen("SkipWarmupButtons/Buttons/Button"), maxSeconds: 5);
    }

    [Fact]
    public void In_battles_against_monsters_the_boss_waits_above_the_slots()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvELevel08MatchConfig"));
        game.RunUntilPlayPhase();
        game.Frame.State.GetSystemState<WaveSystemState>().WaveBossDefinitionId = "monster_bossMadLarva";
        game.Get<IMessageHubService>().Publish(new SimulationMessages.MonstersClearedMessage([]));
        game.Host.Step(1.5f);

        var board = game.Get<IVisualizationPositionProvider>();
        var slots = board.GetUnitPositions(game.Own).Select(slot => board.GetUnitWorldPosition(slot, isOwnUnit: true).Y).ToList();
        Assert.InRange(Scenes.FindActive("BossBattleTransitionView")!.Transform.Position.Y, slots.Min(), slots.Max());
    }

    /// <summary>A defeat lists no rewards, so the victory has to create the first rows.</summary>
    [Fact]
    public void A_victory_after_a_defeat_shows_its_rewards()
    {
        game.GoToMainMenu();
        var first = game.Load("PvELevel01MatchConfig");
        first.PvELevel = 1;
        game.EnterBattle(first);
        game.Host.RunUntil(() => !IsOpen("BattleLoadingScreen"), maxSeconds: 10);
        Tap("BattleHudPanel/Surrender");
        Tap("GenericDecisionPopup/Secondary");
        Tap("PvEBattleResultRewardPopup/Continue");
        game.Host.RunUntil(() => Scenes.Active.Name == "MainMenuContextScene", maxSeconds: 10);

        game.EnterBattle(first);
        PlayUntil(SimplePlayer.Practised(seed: 1), () => IsOpen("PvEBattleResultRewardPopup"));
        Assert.True(IsOpen("Cards/Reward"));
        Assert.Silent(game.Errors);
    }

    /// <summary>The map pays a reward a moment after the player's return. They may have started the next battle by then.</summary>
    [Fact]
    public void A_victory_shows_its_own_rewards_even_if_the_previous_ones_are_unclaimed()
    {
        game.GoToMainMenu();
        var tokens = game.Get<IGameDefinitionDataProvider>().Get<ResourceDefinition>(ResourceIds.PveTokens);
        game.Get<IResourceService>().ModifyResource(new ResourceVO(tokens, 10));
        game.EnterBattle(game.Load("PvELevel02MatchConfig"));
        game.RunUntilPlayPhase();
        CheatStates.WinnerId = game.Own;
        game.Host.RunUntil(() => game.Host.Touch.Find("PvEBattleResultRewardPopup/NewHero/Name") is not null, maxSeconds: 20);
        Assert.Equal("Ice Cellarer", game.Host.Touch.Find("PvEBattleResultRewardPopup/NewHero/Name")!.Get<Text>()!.Content);
    }

    /// <summary>A player who has spent all cards of a unit on upgrades has as few as one who doesn't own the unit.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_victory_marks_a_unit_as_new_only_if_the_player_does_not_own_it(bool isOwned)
    {
        game.GoToMainMenu();
        if (isOwned)
            game.Get<IUnitsService>().AddUnit(game.Get<IGameDefinitionDataProvider>().Get<UnitDefinition>("unit_poisoner"));
        var battle = game.Load("PvELevel01MatchConfig");
        battle.PvELevel = 1;
        game.EnterBattle(battle);
        game.RunUntilPlayPhase();
        CheatStates.WinnerId = game.Own;
        game.Host.RunUntil(() => game.Host.Touch.Find("PvEBattleResultRewardPopup/Won") is not null, maxSeconds: 20);
        Assert.Equal(!isOwned, game.Host.Touch.Find("PvEBattleResultRewardPopup/NewHero") is not null);
    }

    /// <summary>The second choice appears while the panel of the first is still closing.</summary>
    [Fact]
    public void Reaching_two_levels_at_once_offers_two_choices_before_the_battle_continues()
    {
        game.GoToMainMenu();
        var definitions = game.Get<IGameDefinitionDataProvider>();
        definitions.Get<GlobalConstantsDefinition>("pveUnlocks").Update([new("pvp", 0), new("powerups", 0)]);
        definitions.Get<BattleExperienceLevelsDefinition>("battle_experience_levels").Update([new(0), new(1), new(2)]);
        game.EnterBattle(game.Load("PvELevel01MatchConfig"));
        var player = SimplePlayer.Practised(seed: 1);
        for (var choice = 0; choice < 2; choice++)
        {
            PlayUntil(player, () => IsOpen("BattlePowerUpsSelectionPanel/Countdown"));
            Assert.Null(game.Host.Touch.Find($"BattlePowerUpsSelectionPanel/Reel1/Stars/On[{choice + 1}]"));
            Tap("BattlePowerUpsSelectionPanel/Reel1");
        }

        Assert.False(IsOpen("BattlePowerUpsSelectionPanel"));
        Assert.Equal(2, game.Frame.State.GetPlayerEntity(game.Own)!.GetAllSelectedPowerUpIds().Count);
        var tick = game.Frame.Tick;
        game.Host.Step(1);
        Assert.True(game.Frame.Tick > tick);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void When_few_power_ups_are_left_only_those_are_offered_and_finally_none()
    {
        string[] left = ["powerUp_300", "powerUp_bullseye"];
        game.GoToMainMenu();
        game.Get<IResourceService>().ModifyResource("trophies", 100);
        foreach (var powerUp in game.Get<IGameDefinitionDataProvider>().GetAll<PowerUpDefinition>())
            powerUp.Update(left.Contains(powerUp.DefinitionId) ? 0 : long.MaxValue, -1, false, false, [powerUp.PowerUpLevels[0]]);
        game.EnterBattle(game.Load("PvPMatchConfig"));

        var player = SimplePlayer.Practised(seed: 1);
        for (var rest = left.Length; rest > 0; rest--)
        {
            game.Host.RunUntil(() => IsOpen("BattlePowerUpsSelectionPanel/Countdown"), maxSeconds: 30);
            Assert.True(IsOpen($"Reel{rest}"));
            Assert.False(IsOpen($"Reel{rest + 1}"));
            Tap($"BattlePowerUpsSelectionPanel/Reel{rest}");
            PlayUntil(player, () => game.Frame.State.GetCurrentWavePhase() == WavePhaseType.BossMonster);
            PlayUntil(player, () => game.Frame.State.GetCurrentWavePhase() == WavePhaseType.NextBossSelection);
        }

        game.Host.RunUntil(() => IsOpen("BattlePowerUpsSelectionPanel") || game.Frame.State.GetCurrentWave() == 3, maxSeconds: 30);
        Assert.False(IsOpen("BattlePowerUpsSelectionPanel"));
        Assert.Equal(2, game.Frame.State.GetPlayerEntity(game.Own)!.GetAllSelectedPowerUpIds().Count);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Surrendering_between_two_waves_takes_effect_in_the_next_one()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        var player = SimplePlayer.Practised(seed: 1);
        PlayUntil(player, () => game.Frame.State.GetCurrentWavePhase() == WavePhaseType.BossMonster);
        Tap("BattleHudPanel/Surrender");
        PlayUntil(player, () => !game.Frame.State.IsPlayPhase());
        Tap("GenericDecisionPopup/Secondary");
        game.Host.RunUntil(() => IsOpen("BattleResultPanel"), maxSeconds: 30);
        Assert.NotEqual(game.Own, game.Result!.Value.WinningPlayerId);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_duels_spawn_button_places_units_and_its_result_screens_lead_to_the_menu()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        Tap("BattleHudPanel/Spawn");
        Tap("BattleHudPanel/Spawn");
        Assert.Equal(2, game.Frame.State.Units.Count(unit => unit.OwnerId == game.Own));
        Assert.Equal("30", TextOf("Spawn/Content/Label"));

        Tap("BattleHudPanel/Surrender");
        Tap("GenericDecisionPopup/Secondary");
        game.Host.RunUntil(() => IsOpen("BattleResultPanel"), maxSeconds: 10);
        game.Host.Step(1.5f);
        var rows = new List<BattleUnitStatsView>();
        Engine.Components.All(rows);
        Assert.Equal(10, rows.Count);
        rows[0].SetView(new("unit_archer", CardLevel: 1), damage: Fix64.Zero, totalDamage: Fix64.Zero);
        Assert.Equal(0, rows[0].Find<Slider>()!.NormalizedValue);

        // A double tap must not skip the rewards.
        var next = game.Host.Touch.PointOf("BattleResultPanel/Continue");
        game.Host.Touch.Tap(next);
        game.Host.Step(0.1f);
        game.Host.Touch.Tap(next);
        Tap("BattleResultRewardsPanel/Back");
        Tap("BattleResultPanel/Continue");
        Tap("BattleResultRewardsPanel/Continue");
        game.Host.RunUntil(() => Scenes.Active.Name == "MainMenuContextScene", maxSeconds: 10);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Quick_taps_on_the_spawn_button_shake_it_in_place_if_the_board_is_full()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        game.GiveMana(10_000);
        while (game.Get<IBattleSimulationDataProvider>().HasFreeUnitPosition(game.Frame.State, game.Own))
            Tap("BattleHudPanel/Spawn");

        var place = game.Host.Touch.PointOf("BattleHudPanel/Spawn");
        for (var i = 0; i < 5; i++)
        {
            game.Host.Touch.Tap(place);
            game.Host.Step(0.12f);
        }

        game.Host.Step(0.5f);
        Assert.Equal(place.X, game.Host.Touch.PointOf("BattleHudPanel/Spawn").X, 1f);
    }

    [Fact]
    public void Units_can_be_upgraded_to_the_highest_level_and_a_retry_resets_the_levels()
    {
        game.BeginBattle();
        game.RunUntilPlayPhase();
        game.GiveMana(int.Parse(TextOf("Card1/Content/Price/Amount"), CultureInfo.InvariantCulture) - (int)game.Mana);
        game.Host.Touch.Drag("BattleHudPanel/Card1", "Own/UnitSlot0x0", 0.2f);
        game.Host.Step(0.6f);
        Assert.False(IsOpen("Level1/Content/Badge"), "There is not enough mana for a level.");
        game.GiveMana(10_000);
        var seen = new List<string>();
        for (var level = 1; level <= 5; level++)
        {
            Assert.Equal(level, Assert.Single(game.Frame.State.Units).ManaPowerUp);
            seen.Add(TextOf("Level1/Content/Level"));
            if (level < 5)
                Assert.Equal($"{game.Get<IBattleSimulationDataProvider>().GetManaPowerUpCost(level)}", TextOf("Level1/Content/Cost"));
            Tap("BattleHudPanel/Level1");
        }

        Assert.Equal(["Lv.1", "Lv.2", "Lv.3", "Lv.4", "Max"], seen);

        Tap("Own/UnitSlot0x0");
        Assert.Equal(8, Scenes.FindActive("AttackRange/Circle")!.Transform.LocalScale.X);
        game.Surrender(game.Own);
        var heard = AudioSystem.Heard.Count;
        game.TryAgain();
        game.RunUntilPlayPhase();
        game.Host.Step(0.2f);
        Assert.Equal("Lv.1", TextOf("Level1/Content/Level"));
        Assert.DoesNotContain(AudioSystem.Heard.Skip(heard), sound => sound.Clip == "Battle_Unit_Mana_Power_Up");
        Assert.False(IsOpen("AttackRange/Circle"));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void When_a_unit_changes_its_kind_the_new_kind_can_be_upgraded_at_once()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        Tap("BattleHudPanel/Spawn");
        game.GiveMana(10_000);
        game.Host.Step(0.2f);
        var battle = game.Get<IBattleSimulationDataProvider>();
        var deck = battle.GetMatchContext().GetPlayer(game.Own)!.Deck.Select(unit => unit.DefinitionId).ToList();
        var state = ((SimulationFrame)game.Get<SimulationController>().CurrentFrame).State;
        var hero = state.Units.Single(unit => unit.OwnerId == game.Own);
        Assert.Equal([hero.DefinitionId], Buyable());

        var next = deck.First(id => id != hero.DefinitionId);
        state.AddEntity(EntityFactory.CreateUnitEntity(
            game.Get<IBalancingDataProvider>(), battle, game.Get<IPositionProvider>(), state, game.Own, game.Frame.Tick, next,
            cardLevel: 1, mergeRank: 1, manaPowerUp: 1, hero.Position, recordCreation: false, changeContext: null));
        state.RemoveEntity(hero.EntityId);
        game.Host.Step(0.05f);
        Assert.Equal([next], Buyable());

        IEnumerable<string> Buyable() => deck.Where((_, i) => IsOpen($"Level{i + 1}/Content/Badge"));
    }

    [Fact]
    public void A_slot_buff_shows_its_effect_and_can_be_bought_with_enough_mana()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvELevel05MatchConfig"));
        game.Host.RunUntil(() => !IsOpen("BattleLoadingScreen"), maxSeconds: 5);
        game.GiveMana(59 - (int)game.Mana);
        Tap("Own/UnitSlot2x0");
        Assert.Equal(("+50%", "60"), (TextOf("Bubble/Value"), TextOf("Bubble/Buy/Content/Label")));
        Tap("Bubble/Buy");
        Assert.Equal(59, game.Mana);

        game.GiveMana(2);
        Tap("Bubble/Buy");
        Assert.Equal(1, game.Mana);
        Assert.False(IsOpen("Bubble"));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Starting_a_wave_early_pays_mana()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvELevel02MatchConfig"));
        PlayUntil(SimplePlayer.Practised(seed: 1), () => IsOpen("SkipWarmupButtons/Buttons/Button"));
        var mana = game.Mana;
        Assert.Equal("Wave 2/4", TextOf("Boss/Wave/Number"));
        Tap("SkipWarmupButtons/Push");
        Assert.Equal(WavePhaseType.NormalMonster, game.Frame.State.GetCurrentWavePhase());
        Assert.Equal("Wave 2", Engine.Components.First<WaveStartEffectView>()!.Find<Text>()!.Content);
        Assert.True(game.Mana > mana + 20);
        Assert.False(IsOpen("SkipWarmupButtons/Buttons/Button"));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_wave_can_be_started_early_as_long_as_the_button_is_visible()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvELevel02MatchConfig"));
        PlayUntil(SimplePlayer.Practised(seed: 1), () => IsOpen("SkipWarmupButtons/Buttons/Button"));
        while (IsOpen("SkipWarmupButtons/Buttons/Button"))
            game.Host.Frame(1 / 60f);
        Assert.Equal(WavePhaseType.Warmup, game.Frame.State.GetCurrentWavePhase());
    }

    [Fact]
    public void Tooltips_of_the_boss_and_of_a_power_up_close_on_a_tap_elsewhere()
    {
        game.GoToMainMenu();
        game.Get<IResourceService>().ModifyResource("trophies", 500);
        game.EnterBattle(game.Load("PvPMatchConfig"));
        PlayUntil(SimplePlayer.Practised(seed: 1), () => IsOpen("PowerUps/Row/PowerUp"));

        Tap("BattleHudPanel/Boss/Box");
        Assert.Equal(TextOf("Boss/Box/Name"), TextOf("Content/Box/Header"));
        Tap("Own/UnitSlot2x2");
        Assert.False(IsOpen("GenericTooltip"));

        // The same power-up again, which raises its level.
        var player = (PlayerEntity)game.Frame.State.GetPlayerEntity(game.Own)!;
        var picked = player.SelectedPowerUpIds.Values.Single();
        player.AddActivePowerUp(picked);
        Tap("Bottom/PowerUps/PowerUp");
        Assert.Equal(
            game.Get<IGameDefinitionDataProvider>().Get<PowerUpDefinition>(picked.PowerUpId).GetLocalizedDescription(level: 2), TextOf("Tip/Text"));
        Tap("Own/UnitSlot2x2");
        Assert.False(IsOpen("Tip/Text"));
        Assert.Silent(game.Errors);
    }

    /// <summary>Once with damage numbers and an open tooltip on the screen, and once during the result's jingle.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Returning_after_hours_leaves_the_battle_without_errors(bool isOver)
    {
        game.GoToMainMenu();
        game.Get<IResourceService>().ModifyResource("trophies", 500);
        game.EnterBattle(game.Load("PvPMatchConfig"));
        PlayUntil(SimplePlayer.Practised(seed: 1), () => IsOpen("PowerUps/Row/PowerUp"));
        if (isOver)
            game.Surrender(game.Own);
        else
        {
            PlayUntil(SimplePlayer.Practised(seed: 2), () => Components.First<DamageNumber>() is not null);
            Input.Script.Tap("Bottom/PowerUps/PowerUp");
            game.Host.Step(0.1f);
            PlayUntil(SimplePlayer.Practised(seed: 2), () => Components.First<DamageNumber>() is not null);
            Assert.True(IsOpen("Tip/Text"));
        }

        game.Host.Happen(InputKind.Minimized);
        game.Host.Frame();
        game.Host.UtcNow += TimeSpan.FromHours(3);
        game.Host.Happen(InputKind.Restored);
        game.Host.RunUntil(() => Scenes.IsLoaded("Boot"), maxSeconds: 10);
        game.Host.Step(5);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_hesitating_beginner_with_enough_mana_is_shown_how_to_place_a_unit()
    {
        const string Hand = "HintHand/Offset/Picture";
        game.BeginBattle();
        game.Host.RunUntil(() => game.Frame.State.GetCurrentWavePhase() == WavePhaseType.NormalMonster, maxSeconds: 60);
        game.Host.Step(6);
        Assert.False(IsOpen(Hand), "The player has no opponent here.");

        CheatStates.HintHandInPvE = true;
        game.Host.Step(0.2f);
        Assert.True(IsOpen(Hand));
        game.GiveMana(99 - (int)game.Mana);
        Assert.False(IsOpen(Hand));
        game.GiveMana(1);
        Assert.True(IsOpen(Hand));

        game.GiveMana(1000);
        Input.Script.Drag("BattleHudPanel/Card1", "Own/UnitSlot0x0", 0.3f);
        game.Host.Step(1);
        var placed = game.Frame.State.BattleStats.GetStatsForPlayer(game.Own).GetLatestActionPerTypes()[^1].Tick;
        Assert.False(IsOpen(Hand), "He knows.");
        game.Host.RunUntil(() => IsOpen(Hand), maxSeconds: 10);
        Assert.InRange(game.Frame.Tick - placed, 151u, 157u);

        game.Get<IResourceService>().ModifyResource(ResourceIds.Trophies, 400);
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvELevel01MatchConfig"));
        game.RunUntilPlayPhase();
        game.Host.Step(20);
        Assert.False(IsOpen(Hand), "The player is no longer a beginner.");
        Assert.Silent(game.Errors);
    }
}

/// <summary>Tests what the screens of a battle display.</summary>
public sealed class BattleReadingsTests : IDisposable
{
    readonly BattleGame game = new();

    public BattleReadingsTests() => game.BeginBattle();

    public void Dispose() => game.Dispose();

    static string TextOf(string path) => Scenes.FindActive(path)!.Get<Text>()!.Content;

    [Fact]
    public void Shields_count_as_hearts_and_flash_when_hit_also_after_a_retry()
    {
        var hub = game.Get<IMessageHubService>();
        var flash = Engine.Components.First<HealthFeedbackController>()!.Transform.Find("Alone")!.Owner.Get<ClipPlayer>()!;
        game.RunUntilPlayPhase();
        for (var attempt = 0; attempt < 2; attempt++)
        {
            Assert.Equal("3", TextOf("Alone/Hearts/Amount"));
            hub.Publish(new SimulationMessages.PowerUpShieldChangedMessage(game.Own, "powerUp_fortification"));
            hub.Publish(new BattleMessages.PlayerShieldChangedMessage(game.Own, OldShield: 0, NewShield: 2));
            Assert.Equal("5", TextOf("Alone/Hearts/Amount"));
            flash.Stop();
            hub.Publish(new BattleMessages.PlayerShieldChangedMessage(game.Own, OldShield: 2, NewShield: 1));
            Assert.True(flash.IsPlaying());
            game.Surrender(game.Own);
            game.TryAgain();
            game.RunUntilPlayPhase();
        }
    }

    [Fact]
    public void The_number_of_hearts_never_falls_below_zero()
    {
        game.RunUntilPlayPhase();
        for (var i = 0; i < 4; i++)
            game.AddPest("monster_maggotRegular", position: 0.99f);
        game.Host.RunUntil(() => game.Result is not null, maxSeconds: 10);
        Assert.Equal(-1, game.Frame.State.GetPlayerEntity(game.Own)!.GetHealth());
        Assert.Equal("0", TextOf("Alone/Hearts/Amount"));
    }

    [Fact]
    public void After_a_defeat_the_companion_is_sad()
    {
        game.Surrender(game.Own);
        game.Host.RunUntil(() => Scenes.FindActive("PvEBattleResultRewardPopup") is not null, maxSeconds: 10);
        game.Host.Step(1.5f);
        var icons = new List<AnimatedIconView>();
        Engine.Components.All(icons);
        Assert.Contains(icons, icon => icon.Asset?.Find<Animator>(Search.Children, inactive: true)?.CurrentState?.Name == "Sad");
    }

    [Fact]
    public void Power_up_cards_and_descriptions_show_the_same_values_as_percentages()
    {
        var loading = AssetSystem.Load<BalancingValuesDisplayConfiguration>("battle/BalancingValuesDisplayConfiguration");
        game.Host.RunUntil(() => loading.IsDone, maxSeconds: 5);
        foreach (var powerUp in game.Get<IGameDefinitionDataProvider>().GetAll<PowerUpDefinition>())
        {
            foreach (var (name, value) in powerUp.GetPowerUpLevel(1))
            {
                var description = LocalizationService.Instance.GetText("Features.Battle.PowerUps.Descriptions." + powerUp.DefinitionId);
                if (!loading.Result!.IsHidden(name))
                    Assert.Equal(description.Contains($"{{{name}}}%", StringComparison.Ordinal), loading.Result!.FormatValue(name, value).EndsWith('%'));
            }
        }
    }

    BattlePowerUpSelectionPresenter OpenPowerUpSelection()
    {
        game.GoToMainMenu();
        game.Get<IResourceService>().ModifyResource("trophies", 100);
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.Host.RunUntil(() => Scenes.FindActive("BattlePowerUpsSelectionPanel/Countdown") is not null, maxSeconds: 30);
        return Scenes.FindActive("BattlePowerUpsSelectionPanel")!.Get<BattlePowerUpSelectionPresenter>()!;
    }

    /// <summary>The card for Bullseye would read "+15% Critical damage".</summary>
    [Fact]
    public void Power_ups_with_misleading_numbers_show_their_description()
    {
        var selection = OpenPowerUpSelection();
        var reel = Scenes.FindActive("Reel1")!.Get<BattlePowerUpReelItemView>()!;
        foreach (var (id, isTold) in (ReadOnlySpan<(string, bool)>)[("powerUp_bullseye", true), ("powerUp_curse", false)])
        {
            selection.ShowOffer(reel, new(id, PlayerPowerUpType.PowerUp));
            var description = game.Get<IGameDefinitionDataProvider>().Get<PowerUpDefinition>(id).GetLocalizedDescription(1);
            Assert.Equal(isTold, Scenes.FindActive("Reel1/Stats")!.Find<Text>(Search.Children)!.Content.Contains(description, StringComparison.Ordinal));
        }
    }

    /// <summary>The frame used to depend on the reel, so that a common unit in the middle looked legendary.</summary>
    [Fact]
    public void Offered_units_have_the_frame_of_their_rarity_and_power_ups_their_own()
    {
        var selection = OpenPowerUpSelection();
        var design = game.Get<IGameDefinitionDataProvider>();
        foreach (var name in (string[])["Reel1", "Reel2", "Reel3"])
        {
            var reel = Scenes.FindActive(name)!;
            foreach (var unit in design.GetAll<UnitDefinition>().DistinctBy(unit => unit.Rarity))
            {
                selection.ShowOffer(reel.Get<BattlePowerUpReelItemView>()!, new(unit.DefinitionId, PlayerPowerUpType.ManaPowerUp));
                Assert.Equal($"card_{unit.Rarity}", reel.Get<Image>()!.Sprite!.Name, ignoreCase: true);
            }

            selection.ShowOffer(reel.Get<BattlePowerUpReelItemView>()!, new("powerUp_curse", PlayerPowerUpType.PowerUp));
            Assert.Equal("card_powerup", reel.Get<Image>()!.Sprite!.Name);
        }
    }

    [Fact]
    public void Power_ups_cannot_be_selected_after_the_time_has_run_out()
    {
        game.GoToMainMenu();
        game.Get<IResourceService>().ModifyResource("trophies", 100);
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.Host.RunUntil(() => game.Frame.State.GetCurrentWavePhase() == WavePhaseType.PowerUpPresentation, maxSeconds: 60);
        var player = game.Frame.State.GetPlayerEntity(game.Own)!;
        var drawn = player.GetSelectedPowerUpId(game.Frame.State.GetCurrentWave());
        for (var reel = 1; reel <= 3; reel++)
        {
            Input.Script.Tap($"BattlePowerUpsSelectionPanel/Reel{reel}");
            game.Host.Frame(0.05f);
        }

        game.Host.Step(1);
        Assert.Equal([drawn], player.GetAllSelectedPowerUpIds());
        Assert.Silent(game.Errors);
    }
}

/// <summary>Tests what a duel and its result display.</summary>
public sealed class DuelReadingsTests : IDisposable
{
    readonly BattleGame game = new();

    public DuelReadingsTests() => game.GoToMainMenu();

    public void Dispose() => game.Dispose();

    static string TextOf(string path) => Scenes.FindActive(path)!.Get<Text>()!.Content;

    [Fact]
    public void Ten_power_ups_fit_into_the_strip_of_each_player()
    {
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        var players = game.Frame.State.Players.Select(player => player.OwnerId).ToList();
        foreach (var powerUp in game.Get<IGameDefinitionDataProvider>().GetAll<PowerUpDefinition>().Take(10))
        {
            var picked = new PlayerPowerUpInfo(powerUp.DefinitionId, PlayerPowerUpType.PowerUp);
            game.Get<IMessageHubService>().Publish(new SimulationMessages.PowerUpsAppliedMessage(players.ToDictionary(player => player, _ => picked)));
        }

        game.Host.Step(0.1f);
        var strips = new List<BattlePowerUpsView>();
        Engine.Components.All(strips);
        Assert.Equal(2, strips.Count);
        foreach (var strip in strips)
        {
            var discs = new List<BattlePowerUpReelItemView>();
            strip.FindAll(discs);
            Assert.Equal(10, discs.Count);
            Assert.InRange(RightEdge(discs[^1]), 0, RightEdge(strip) + 0.01f);
        }

        static float RightEdge(Component thing)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            ((RectTransform)thing.Transform).GetWorldCorners(corners);
            return corners[2].X;
        }
    }

    [Fact]
    public void A_duels_loading_screen_shows_the_players_own_statistics()
    {
        game.Get<IResourceService>().ModifyResource("trophies", 70);
        game.Get<BattleInitService>().EnterBattle(game.Load("PvPMatchConfig"));
        game.Host.RunUntil(() => Scenes.FindActive("Below/Composition") is not null, maxSeconds: 10);
        Assert.Equal(("70", "150%", "100%"), (Number("Trophies"), Number("Critical"), Number("WinRate")));

        string Number(string name) => game.Host.Touch.Find($"Below/Numbers/{name}")!.Find<Text>()!.Content;
    }

    [Fact]
    public void Frenzy_kills_only_fill_the_bar_of_the_player_who_made_them()
    {
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        CheatStates.FrenzyModeActive = true;
        game.Host.Step(0.1f);
        game.Get<IMessageHubService>().Publish(new SimulationMessages.FrenzyModeKillMessage(game.Own, 1));
        game.Host.Step(1);
        Assert.Equal((true, false), (IsFilled("Frenzy"), IsFilled("RivalFrenzy")));

        bool IsFilled(string jar) => game.Host.Touch.Find($"BattleHudPanel/{jar}/Bar")!.Get<Slider>()!.Value > 0;
    }

    [Fact]
    public void The_clock_that_the_winner_of_a_frenzy_throws_starts_at_the_same_place_on_both_bars()
    {
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        CheatStates.FrenzyModeActive = true;
        game.Host.Step(0.1f);
        foreach (var player in new[] { game.Own, MatchPlayer.BotPlayerId })
            game.Get<IMessageHubService>().Publish(new SimulationMessages.FrenzyModeKillMessage(player, 10));
        CheatStates.FrenzyModeActive = false;
        game.Host.Step(0.1f);
        Assert.Equal(GetStart("RivalFrenzy"), GetStart("Frenzy"), 0.01f);

        float GetStart(string jar) => HeightOf($"{jar}/Icon") - HeightOf($"{jar}/Liquid");
        float HeightOf(string part) => game.Host.Touch.Find($"BattleHudPanel/{part}")!.Transform.Position.Y;
    }

    [Fact]
    public void Only_the_player_who_is_hurt_loses_hearts()
    {
        game.EnterBattle(game.Load("PvPMatchConfig"));
        var rows = new List<HeartsView>();
        Engine.Components.All(rows);
        var hub = game.Get<IMessageHubService>();
        hub.Publish(new BattleMessages.PlayerHealthChangedMessage(game.Own, NewHealth: 2, OldHealth: 3));
        game.Host.Step(1);
        Assert.Equal([1, 0], rows.Select(CountLost).OrderDescending());

        hub.Publish(new BattleMessages.PlayerHealthChangedMessage(MatchPlayer.BotPlayerId, NewHealth: 1, OldHealth: 3));
        game.Host.Step(1);
        Assert.Equal([2, 1], rows.Select(CountLost).OrderDescending());

        static int CountLost(HeartsView row)
        {
            var lost = 0;
            foreach (var heart in row.Transform.Children)
                lost += heart.Owner.Get<Animator>()?.CurrentState?.Name == "Lost" ? 1 : 0;
            return lost;
        }
    }

    [Fact]
    public void A_shield_flashes_when_hit_even_if_the_opponent_has_the_same()
    {
        game.EnterBattle(game.Load("PvPMatchConfig"));
        var hub = game.Get<IMessageHubService>();
        var flash = Engine.Components.First<HealthFeedbackController>()!.Transform.Find("Own")!.Owner.Get<ClipPlayer>()!;
        hub.Publish(new SimulationMessages.PowerUpShieldChangedMessage(game.Own, PowerUpIds.Fortification));
        hub.Publish(new SimulationMessages.PowerUpShieldChangedMessage(MatchPlayer.BotPlayerId, PowerUpIds.Fortification));
        hub.Publish(new BattleMessages.PlayerShieldChangedMessage(game.Own, OldShield: 2, NewShield: 1));
        Assert.True(flash.IsPlaying());

        flash.Stop();
        hub.Publish(new SimulationMessages.PowerUpShieldChangedMessage(game.Own, PowerUpIds.Fortification));
        hub.Publish(new BattleMessages.PlayerShieldChangedMessage(game.Own, OldShield: 1, NewShield: 0));
        Assert.False(flash.IsPlaying(), "The shield only expired.");
    }

    /// <summary>When a boss appears, Endurance replaces Fortification within a tick.</summary>
    [Theory]
    [InlineData(1, true, 2)]
    [InlineData(2, false, 1)]
    public void A_shield_that_replaces_another_is_shown_intact_and_without_a_hit(int before, bool isHit, int after)
    {
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        var state = ((SimulationFrame)game.Frame).State;
        var player = state.GetPlayerEntity(game.Own)!;
        var flash = Engine.Components.First<HealthFeedbackController>()!.Transform.Find("Own")!.Owner.Get<ClipPlayer>()!;
        Add(ModifierTag.MonsterShield, PowerUpIds.Fortification, before);
        game.Host.Step(0.2f);
        if (isHit)
        {
            player.GetComponent<ShieldComponent>()!.AddModifierIfApplicable(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.Damage, 1));
            game.Host.Step(0.2f);
            Assert.True(flash.IsPlaying());
            flash.Stop();
        }

        player.RemoveModifier(ModifierTag.MonsterShield);
        state.AddSimulationMessage(new SimulationMessages.PowerUpShieldChangedMessage(game.Own, PowerUpIds.Fortification));
        Add(ModifierTag.BossShield, PowerUpIds.Endurance, after);
        game.Host.Step(0.2f);
        Assert.False(flash.IsPlaying());
        Assert.Equal(Enumerable.Repeat("Full", after), GetShields());

        // A higher level also restores what was lost.
        player.GetComponent<ShieldComponent>()!.AddModifierIfApplicable(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.Damage, after));
        game.Host.Step(0.2f);
        Assert.Equal(Enumerable.Repeat("Lost", after), GetShields());
        player.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.BossShield, after + 1));
        game.Host.Step(0.2f);
        Assert.Equal([.. Enumerable.Repeat("Restored", after), "Full"], GetShields());

        void Add(ModifierTag kind, string powerUp, int amount)
        {
            player.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, kind, amount));
            state.AddSimulationMessage(new SimulationMessages.PowerUpShieldChangedMessage(game.Own, powerUp));
        }

        static IEnumerable<string> GetShields()
        {
            var icons = new List<HeartView>();
            Engine.Components.All(icons);
            return icons.Where(icon => icon.Name == "Shield").Select(icon => icon.Owner.Get<Animator>()!.CurrentState!.Name);
        }
    }

    [Fact]
    public void Shields_used_up_by_pests_leave_an_outline_and_do_not_widen_the_row()
    {
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        var player = (PlayerEntity)game.Frame.State.GetPlayerEntity(game.Own)!;
        foreach (var added in (ReadOnlySpan<int>)[1, 2])
        {
            player.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.MonsterShield, added));
            game.Host.Step(0.2f);
        }

        var row = (RectTransform)Scenes.FindActive("Bottom/Duel/Hearts")!.Transform;
        var width = row.Size.X;

        for (var i = 0; i < 3; i++)
            game.AddPest("monster_maggotRegular", position: 0.99f);
        game.Host.Step(1);
        Assert.Equal(width, row.Size.X);
        foreach (var icon in row.Children)
        {
            var pictures = new List<Image>();
            icon.Owner.FindAll(pictures);
            Assert.Contains(pictures, picture => picture.Transform.LocalScale.X > 0);
        }
    }

    [Fact]
    public void Units_and_their_levels_cannot_be_bought_between_two_waves()
    {
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.Host.RunUntil(() => game.Frame.State.GetCurrentWavePhase() == WavePhaseType.NextBossSelectionOutro, maxSeconds: 20);
        game.GiveMana(1000);
        Assert.Equal("100", game.Host.Touch.Find("BattleHudPanel/Duel/Mana/Amount")!.Get<Text>()!.Content);
        var button = Scenes.FindActive("Duel/Spawn")!.Find<Button>()!;
        Assert.False(button.Interactable);

        // A level bought in the last frame of the wave.
        var unit = game.Get<IBattleSimulationDataProvider>().GetMatchContext().GetPlayer(game.Own)!.Deck[0].DefinitionId;
        game.Get<IMessageHubService>().Publish(new BattleMessages.UnitManaPowerUpLevelChangedMessage(game.Own, unit, NewLevel: 2));
        Assert.False(Scenes.FindActive("Duel/Levels/Level1")!.Get<Button>()!.Interactable);

        game.RunUntilPlayPhase();
        game.Host.Frame(0.05f);
        Assert.True(button.Interactable);
    }

    [Fact]
    public void A_spell_is_shown_as_ready_until_the_last_one_is_used()
    {
        var guest = game.Get<IGameDefinitionDataProvider>().Get<SpellDefinition>("spell_miniBoss");
        guest.Update(guest.SpellRarity, cooldown: 20, unlockWave: -1, isBossPhaseOnly: false, unlockTrophies: 0, initialStock: 0, [], guest.Recipe!);
        game.Get<ISpellService>().ChangeAmount(guest, 2);
        game.Get<ISpellService>().EquipSpell(0, guest);
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        game.Host.Step(0.5f);
        Assert.Equal("2", TextOf("Spell1/Content/Amount"));
        Assert.NotNull(Scenes.FindActive("Spell1/Content/Ready"));

        Input.Script.Tap("BattleHudPanel/Spell1");
        game.Host.Step(2);
        Assert.Equal("1", TextOf("Spell1/Content/Amount"));
        Assert.Null(Scenes.FindActive("Spell1/Content/Ready"));
        Assert.InRange(Scenes.FindActive("Spell1/Content/Bar/Fill")!.Get<Image>()!.FillAmount, 0, 0.2f);
        game.Host.RunUntil(() => Scenes.FindActive("Spell1/Content/Ready") is not null, maxSeconds: 30);

        Input.Script.Tap("BattleHudPanel/Spell1");
        game.Host.Step(1);
        Assert.Equal("0", TextOf("Spell1/Content/Amount"));
        Assert.Null(Scenes.FindActive("Spell1/Content/Ready"));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void The_result_lists_units_by_damage_and_adds_the_streak_bonus_to_the_total()
    {
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        var stats = game.Frame.State.BattleStats.GetStatsForPlayer(game.Own);
        stats.AddDamage("unit_archer", "monster_ratRegular", 20);
        stats.AddDamage("unit_sentry", "monster_ratRegular", 500);
        game.Surrender(game.Own);
        game.Host.RunUntil(() => Scenes.FindActive("BattleResultPanel") is not null, maxSeconds: 10);
        game.Host.Step(3);
        Assert.Equal(("500", "20"), (TextOf("Row1/Bar/Text"), TextOf("Row2/Bar/Text")));

        var trophies = game.Get<IGameDefinitionDataProvider>().Get<ResourceDefinition>("trophies");
        game.Get<IUiService>().OpenUi(UiViews.Catalogue.BattleResultRewardsPanel, new BattleResultUiData(true, [new(trophies, 30)], [new(trophies, 5)]));
        game.Host.RunUntil(() => Scenes.FindActive("Total/Items") is not null, maxSeconds: 10);
        game.Host.Step(2);
        Assert.Equal("35", Scenes.FindActive("Total/Items")!.Find<BattleRewardItemView>()!.Find<Text>()!.Content);
    }
}

public sealed class ExperienceTests
{
    [Theory]
    [InlineData(0, 50, 0.5f)]
    [InlineData(1, 150, 1 / 3f)]
    [InlineData(1, 400, 1)]
    [InlineData(2, 250, 1)]
    public void The_bar_shows_the_progress_from_one_level_to_the_next(uint level, uint total, float ratio) => Assert.Equal(
        ratio, ExperienceProgressBar.CalculateLevelProgressRatio([new(0), new(100), new(250)], level, total), 4);
}
