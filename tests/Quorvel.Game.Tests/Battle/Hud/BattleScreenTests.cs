using System.Globalization;
using System.Numerics;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Spells;
using Quorvel.Ui;

namespace Quorvel.Tests.Battle;

/// <summary>Battles by their screens alone, as a finger plays them.</summary>
public sealed class BattleScreenTests : IDisposable
{
    readonly BattleGame game = new();

    public void Dispose() => game.Dispose();

    void Tap(string path)
    {
        game.Host.RunUntil(() => Scenes.FindActive(path.Split('/')[0]) is not null, maxSeconds: 20);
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
    public void Who_gives_up_is_asked_while_the_pests_wait_and_may_try_again_with_all_his_hearts()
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
        Assert.True(game.Frame.Tick > tick, "The battle goes on after a No.");

        Tap("BattleHudPanel/Surrender");
        tick = game.Frame.Tick;
        Input.Script.Back();
        game.Host.Step(1);
        Assert.True(game.Frame.Tick > tick, "The back key is a No as well.");

        Input.Script.Back();
        game.Host.Step(0.6f);
        tick = game.Frame.Tick;
        game.Host.Step(1);
        Assert.Equal(tick, game.Frame.Tick);
        Tap("GenericDecisionPopup/Primary");
        Assert.True(game.Frame.Tick > tick, "Whoever does not want to leave the game plays on.");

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
        game.Host.Step(1);
        Input.Script.Back();
        game.Host.RunUntil(() => Scenes.Active.Name == "MainMenuContextScene", maxSeconds: 10);
        Assert.Silent(game.Errors);
    }

    [Theory]
    [InlineData("PvELevel01MatchConfig")]
    [InlineData("PvPMatchConfig")]
    public void Pests_and_bot_wait_behind_the_last_alert_even_if_it_ends_a_lesson(string config)
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load(config));
        game.RunUntilPlayPhase();
        var hub = game.Get<IMessageHubService>();
        hub.Publish(new AlertMessages.Info("", "", ButtonAction: null, ButtonText: null));
        hub.Publish(new AlertMessages.Info("", "", ButtonAction: null, ButtonText: null));
        game.Host.RunUntil(() => IsOpen("GenericDecisionPopup"), maxSeconds: 5);

        // The lesson that had stopped the battle lets it go on.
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
    public void Whoever_loses_a_duel_sees_its_end_and_then_reads_what_has_decided_it()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.Host.RunUntil(() => game.Result is not null, maxSeconds: 400);
        game.Host.Step(0.9f);
        Assert.False(IsOpen("BattleResultPanel"));
        game.Host.RunUntil(() => IsOpen("BattleResultPanel"), maxSeconds: 1);
        game.Host.Step(1);
        Assert.Matches(@"^(The boss got through|Your last heart went to): \w", TextOf("Reason/Text"));
    }

    [Theory]
    [InlineData(false, "Your last heart went to: Crate Crawler")]
    [InlineData(true, "You lost the frenzy, and your last heart to: Crate Crawler")]
    public void A_crate_crawler_speaks_of_a_frenzy_only_to_the_player_who_has_lost_one(bool hasLostFrenzy, string reason)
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
    public void Whoever_loses_his_last_heart_together_with_the_rival_reads_of_no_winner()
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
    public void A_duel_that_ends_while_the_boss_comes_is_left_without_an_error()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.Host.RunUntil(() => IsOpen("BossBattleTransitionView"), maxSeconds: 100);
        CheatStates.WinnerId = game.Own;
        game.Host.Step(0.1f);
        game.GoToMainMenu();
        Assert.Silent(game.Errors);
    }

    /// <summary>He waits longest when there is nobody to swallow.</summary>
    [Fact]
    public void When_the_boss_begins_to_walk_his_entrance_is_over_also_with_ten_frames_a_second()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        game.Host.RunUntil(
            () =>
            {
                var state = (SimulationState)game.Frame.State;
                foreach (var pest in state.Monsters.ToList())
                    state.RemoveEntity(pest.EntityId, EntityType.Monster);
                return IsOpen("BossBattleTransitionView");
            },
            maxSeconds: 100);
        while (game.Frame.State.GetCurrentWavePhase() == WavePhaseType.BossMonsterIntroduction)
            game.Host.Frame(0.1f);
        Assert.False(IsOpen("BossBattleTransitionView"));
    }

    [Theory]
    [InlineData("monster_bossMadLarva")]
    [InlineData("monster_bossRadioactiveFirefly")]
    public void A_boss_comes_with_the_health_that_the_pests_of_his_side_have_brought_him(string bossId)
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
        // Each pest may lose a fraction on its way.
        Assert.All(game.Frame.State.Monsters, boss => Assert.InRange(
            (long)((HealthComponent)boss.Health).BaseValue, promised[boss.OwnerId], promised[boss.OwnerId] + MostPests));
    }

    [Fact]
    public void Whoever_plays_alone_sees_the_boss_gather_his_pests_over_the_cloth_and_not_behind_the_cards()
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

    /// <summary>Defeats list nothing: the victory has to make its first rows itself.</summary>
    [Fact]
    public void A_victory_shows_what_it_brings_when_the_battle_before_was_lost()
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

    /// <summary>Whoever has spent all cards of a hero on his level holds as few as one who never met him.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_victory_calls_a_hero_new_only_to_a_player_who_lacks_him(bool isOwned)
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

    /// <summary>The next question comes while the last one is still leaving.</summary>
    [Fact]
    public void Whoever_reaches_two_levels_with_one_pest_chooses_twice_and_the_battle_goes_on()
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
    public void Who_has_almost_every_power_up_chooses_from_the_rest_and_then_not_at_all()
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
    public void Whoever_gives_up_between_two_waves_loses_when_the_next_one_begins()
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
    public void One_button_calls_the_units_of_a_duel_and_its_screens_lead_back_to_the_menu()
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

        // Whoever taps twice still sees what the duel has brought.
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
    public void Heroes_of_a_kind_grow_stronger_for_mana_until_there_is_no_more_to_buy_and_the_second_try_begins_anew()
    {
        game.BeginBattle();
        game.RunUntilPlayPhase();
        game.GiveMana(int.Parse(TextOf("Card1/Content/Price/Amount"), CultureInfo.InvariantCulture) - (int)game.Mana);
        game.Host.Touch.Drag("BattleHudPanel/Card1", "Own/UnitSlot0x0", 0.2f);
        game.Host.Step(0.6f);
        Assert.False(IsOpen("Level1/Content/Badge"), "There is no mana left for a level.");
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
        game.TryAgain();
        game.RunUntilPlayPhase();
        game.Host.Step(0.2f);
        Assert.Equal("Lv.1", TextOf("Level1/Content/Level"));
        Assert.False(IsOpen("AttackRange/Circle"));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void When_a_hero_changes_his_job_the_card_of_his_new_one_can_be_bought_at_once()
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
    public void A_slot_for_sale_says_what_it_does_and_is_sold_to_whoever_can_pay()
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
    public void Whoever_calls_the_next_pests_early_is_paid_for_it()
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
    public void The_next_boss_and_the_chosen_power_up_explain_themselves_until_something_else_is_touched()
    {
        game.GoToMainMenu();
        game.Get<IResourceService>().ModifyResource("trophies", 500);
        game.EnterBattle(game.Load("PvPMatchConfig"));
        PlayUntil(SimplePlayer.Practised(seed: 1), () => IsOpen("PowerUps/Row/PowerUp"));

        Tap("BattleHudPanel/Boss/Box");
        Assert.Equal(TextOf("Boss/Box/Name"), TextOf("Content/Box/Header"));
        Tap("Own/UnitSlot2x2");
        Assert.False(IsOpen("GenericTooltip"));

        // Once more, and it does more.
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

    /// <summary>Numbers in the air, a tip that is open, and a moment later the jingle of the result with its figure.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_was_away_for_long_leaves_his_battle_in_good_order(bool isOver)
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
    public void A_beginner_who_has_plenty_of_mana_and_hesitates_is_shown_how_to_place_a_hero()
    {
        const string Hand = "HintHand/Offset/Picture";
        game.BeginBattle();
        game.Host.RunUntil(() => game.Frame.State.GetCurrentWavePhase() == WavePhaseType.NormalMonster, maxSeconds: 60);
        game.Host.Step(6);
        Assert.False(IsOpen(Hand), "Nobody competes with him here.");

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
        Assert.False(IsOpen(Hand), "He is no beginner any more.");
        Assert.Silent(game.Errors);
    }
}

/// <summary>What the screens of a battle show of it.</summary>
public sealed class BattleReadingsTests : IDisposable
{
    readonly BattleGame game = new();

    public BattleReadingsTests() => game.BeginBattle();

    public void Dispose() => game.Dispose();

    static string TextOf(string path) => Scenes.FindActive(path)!.Get<Text>()!.Content;

    [Fact]
    public void A_shield_counts_as_a_heart_and_its_flash_works_in_the_second_try_too()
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
    public void A_share_is_shown_as_percents_on_the_card_as_it_is_in_the_description()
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

    /// <summary>A bullseye would read "+15% Critical damage".</summary>
    [Fact]
    public void A_power_up_whose_number_alone_promises_something_else_is_told_in_words()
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

    /// <summary>The place of a reel once decided it, and a common archer in the middle passed for a legend.</summary>
    [Fact]
    public void A_hero_on_a_reel_has_the_frame_of_his_rarity_and_a_power_up_has_its_own()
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
    public void Who_taps_a_power_up_when_the_time_is_over_finds_no_card_to_take()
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

/// <summary>What a duel and its result show.</summary>
public sealed class DuelReadingsTests : IDisposable
{
    readonly BattleGame game = new();

    public DuelReadingsTests() => game.GoToMainMenu();

    public void Dispose() => game.Dispose();

    static string TextOf(string path) => Scenes.FindActive(path)!.Get<Text>()!.Content;

    [Fact]
    public void However_many_power_ups_a_duel_brings_each_has_its_place()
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
    public void A_duel_introduces_the_player_with_his_own_numbers()
    {
        game.Get<IResourceService>().ModifyResource("trophies", 70);
        game.Get<BattleInitService>().EnterBattle(game.Load("PvPMatchConfig"));
        game.Host.RunUntil(() => Scenes.FindActive("Below/Composition") is not null, maxSeconds: 10);
        Assert.Equal(("70", "150%", "100%"), (Number("Trophies"), Number("Critical"), Number("WinRate")));

        string Number(string name) => game.Host.Touch.Find($"Below/Numbers/{name}")!.Find<Text>()!.Content;
    }

    [Fact]
    public void In_a_frenzy_each_side_fills_its_own_jar()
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
    public void Only_the_hearts_of_who_is_hurt_fall()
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
    public void A_shield_flashes_when_it_takes_a_blow_also_when_the_rival_has_the_same()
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
        Assert.False(flash.IsPlaying(), "It has only run out.");
    }

    [Fact]
    public void No_button_promises_what_the_battle_refuses_between_two_waves()
    {
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.Host.RunUntil(() => game.Frame.State.GetCurrentWavePhase() == WavePhaseType.NextBossSelectionOutro, maxSeconds: 20);
        game.GiveMana(1000);
        Assert.Equal("100", game.Host.Touch.Find("BattleHudPanel/Duel/Mana/Amount")!.Get<Text>()!.Content);
        var button = Scenes.FindActive("Duel/Spawn")!.Find<Button>()!;
        Assert.False(button.Interactable);
        game.RunUntilPlayPhase();
        game.Host.Frame(0.05f);
        Assert.True(button.Interactable);
    }

    [Fact]
    public void A_spell_glows_until_its_last_piece_is_used()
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
    public void The_result_begins_with_who_did_most_and_its_total_holds_the_bonus_of_a_streak()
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
    public void The_bar_shows_the_way_from_one_level_to_the_next(uint level, uint total, float ratio) => Assert.Equal(
        ratio, ExperienceProgressBar.CalculateLevelProgressRatio([new(0), new(100), new(250)], level, total), 4);
}
