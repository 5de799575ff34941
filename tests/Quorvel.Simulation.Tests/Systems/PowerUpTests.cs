namespace Quorvel.Simulation.Tests;

/// <summary>How power-ups are offered, chosen and applied.</summary>
public class PowerUpTests
{
    static readonly PlayerId Own = TestBattle.Own;
    static readonly PlayerId Bot = TestBattle.Bot;
    readonly GameDefinitionModel definitions = new();

    [Fact]
    public void Choices_apply_with_the_next_wave_and_are_random_for_idle_players()
    {
        using var battle = CreateDuel(
            definitions.PowerUp("a", levels: [1, 2]),
            definitions.PowerUp("b", levels: 1),
            definitions.PowerUp("c", levels: 1),
            definitions.PowerUp("late", unlockWave: 2, levels: 1));
        battle.PlayUntil(WavePhaseType.PowerUpSelection);
        var offer = battle.Own.PowerUpData.RandomPowerUpsForWave!;
        Assert.Equal(["a", "b", "c"], offer.Select(info => info.PowerUpId).Order());

        // Only power-ups on offer can be chosen.
        battle.Do(tick => new PowerUpSelectionAction(Own, tick, 0, new PlayerPowerUpInfo("late", PlayerPowerUpType.PowerUp)));
        battle.Do(tick => new PowerUpSelectionAction(Own, tick, 0, offer[1]));
        Assert.False(battle.Own.HasBehavior(offer[1].PowerUpId));
        battle.PlayUntil(WavePhaseType.NormalMonster);

        Assert.Equal("0 PlayerIntroduction, 0 PowerUpSelection, 210 PowerUpPresentation, 312 NormalMonster", battle.Phases);
        Assert.True(battle.Own.HasBehavior(offer[1].PowerUpId));
        var drawn = battle.Bot.PowerUpData.RandomPowerUpsForWave![battle.Bot.PowerUpData.RandomSelectedPowerUpIndex];
        Assert.Equal(
            [(Own, offer[1], false), (Bot, drawn, true)],
            battle.Heard<SimulationMessages.PowerUpSelectedMessage>()
                .Select(message => (message.PlayerId, message.PowerUpInfo, message.HasSkippedPowerUpSelection)));
        var applied = Assert.Single(battle.Heard<SimulationMessages.PowerUpsAppliedMessage>());
        Assert.Equal((offer[1], drawn), (applied.SelectedPowerUps[Own], applied.SelectedPowerUps[Bot]));
    }

    [Fact]
    public void Selection_ends_when_both_players_have_chosen()
    {
        using var battle = CreateDuel(definitions.PowerUp("a", levels: 1));
        battle.Play(10);
        battle.Do(Choose(battle.Own), Choose(battle.Bot));
        battle.Do();
        Assert.EndsWith("11 PowerUpPresentation", battle.Phases);
    }

    [Fact]
    public void Choice_in_the_last_tick_takes_precedence_over_the_random_one()
    {
        using var battle = CreateDuel(definitions.PowerUp("a", levels: 1), definitions.PowerUp("b", levels: 1));
        battle.Play(210);
        battle.Do(Choose(battle.Own));
        Assert.EndsWith("210 PowerUpPresentation", battle.Phases);
        Assert.Equal(
            [(Own, false), (Bot, true)],
            battle.Heard<SimulationMessages.PowerUpSelectedMessage>().Select(message => (message.PlayerId, message.HasSkippedPowerUpSelection)));
    }

    [Fact]
    public void Second_choice_is_rejected_and_does_not_affect_the_other_player()
    {
        using var log = new LogRecorder();
        using var battle = CreateDuel(definitions.PowerUp("a", levels: 1), definitions.PowerUp("b", levels: 1));
        battle.Play(10);
        var offer = battle.Bot.PowerUpData.RandomPowerUpsForWave!;
        log.Lines.Clear();
        battle.Do([.. offer.Select(info => (Func<uint, PlayerAction>)(tick => new PowerUpSelectionAction(Bot, tick, 0, info))), Choose(battle.Own)]);

        Assert.Equal([Bot, Own], battle.Heard<SimulationMessages.PowerUpSelectedMessage>().Select(message => message.PlayerId));
        Assert.Equal(["Error Simulation_System: Player Bot chose b, but has already chosen a power-up for 0."], log.Lines);
    }

    [Fact]
    public void Duel_continues_when_a_player_has_nothing_left_to_choose()
    {
        using var battle = CreateDuel(definitions.PowerUp("a", levels: [1, 2]), definitions.PowerUp("once", isTemporary: true, levels: 1));
        battle.PlayUntil(WavePhaseType.NormalMonster);

        // The opponent has every power-up, but the player can still choose.
        battle.Bot.ActivePowerUpLevels["a"] = 2;
        battle.Bot.ActivePowerUpLevels["once"] = 1;
        battle.Own.ActivePowerUpLevels.Clear();
        battle.PlayUntil(WavePhaseType.PowerUpSelection);
        Assert.False(battle.Bot.PowerUpData.IsValid);
        battle.PlayUntil(WavePhaseType.NormalMonster);

        Assert.Equal(2u, battle.State.GetCurrentWave());
        Assert.Equal([Own], battle.Heard<SimulationMessages.PowerUpsAppliedMessage>().Last().SelectedPowerUps.Keys);
    }

    [Fact]
    public void Temporary_power_ups_are_offered_again()
    {
        using var battle = CreateDuel(definitions.PowerUp("once", isTemporary: true, levels: 1));
        battle.PlayUntil(WavePhaseType.NormalMonster);
        Assert.Equal(1, battle.Own.GetPowerUpLevel("once"));

        battle.PlayUntil(WavePhaseType.PowerUpSelection);

        Assert.Equal(0, battle.Own.GetPowerUpLevel("once"));
        Assert.Equal(
            [(Bot, "once"), (Own, "once")],
            battle.Heard<SimulationMessages.PowerUpRemovedMessage>().Select(message => (message.PlayerId, message.RemovedPowerUp)));
        Assert.True(battle.Own.PowerUpData.IsValid);
    }

    [Fact]
    public void Higher_levels_of_market_day_and_second_wind_replace_lower_ones()
    {
        using var battle = CreateDuel(
            definitions.PowerUp("powerUp_bestDeal", variable: "deployment_discount", levels: [0.25f, 0.5f]),
            definitions.PowerUp("powerUp_spiritSurge", variable: "morale_gain_buff", levels: [0.5f, 1]));
        for (var wave = 0; wave < 4; wave++)
        {
            battle.PlayUntil(WavePhaseType.PowerUpSelection);
            battle.PlayUntil(WavePhaseType.NormalMonster);
        }

        battle.Own.SpawnedUnitsCount = 9;
        Assert.Equal(50, battle.Own.GetFinalUnitCost(battle.Battle.Data));

        // The base rate, plus twice that from the power-up.
        var rate = (Fix64)0.03f;
        Assert.Equal(rate + (rate * 2), battle.State.GetHeroEntity(Own)!.GetModifierValue(ModifierTag.Morale));
    }

    [Fact]
    public void Power_ups_of_a_tutorial_are_offered_first()
    {
        PowerUpDefinition[] powerUps = [definitions.PowerUp("a", levels: 1), definitions.PowerUp("b", levels: 1)];
        var (first, second) = (new PlayerPowerUpInfo("b", PlayerPowerUpType.PowerUp), new PlayerPowerUpInfo("b", PlayerPowerUpType.PowerUp));
        var testBattle = new TestBattle(waves: [Design.Wave()], powerUps: powerUps, definitions: definitions)
        {
            OverridePowerUpsSelection = [first, second],
        };
        using var battle = new PlayedBattle(testBattle);
        battle.PlayUntil(WavePhaseType.NormalMonster);

        var offer = battle.Own.PowerUpData.RandomPowerUpsForWave!;
        Assert.Equal(3, offer.Count);
        Assert.Equal([first, second], offer.Take(2));
        Assert.Equal(1, battle.Own.GetPowerUpLevel("b"));
    }

    [Fact]
    public void Experience_levels_in_PvE_battles_offer_power_ups_one_after_another()
    {
        definitions
            .GetOrCreate<BattleExperienceLevelsDefinition>("battle_experience_levels")
            .Update([new(0), new(10), new(25), new(30), new(1000)]);
        using var battle = new PlayedBattle(new TestBattle(
            againstBot: false,
            waves: [Design.Wave()],
            powerUps: [definitions.PowerUp("a", levels: 1)],
            playableUnits: ["archer"],
            definitions: definitions));
        battle.Battle.AddGraph("monster_regular", Design.Mortal, isPassive: true);
        battle.Do();
        Assert.Equal("0 PlayerIntroduction, 0 NormalMonster", battle.Phases);

        // Three monsters worth 10 each die in the second tick. Their experience arrives after 0.8 seconds.
        for (var i = 0; i < 3; i++)
            PlayedBattle.Hurt(battle.Battle.AddMonster(Own), 100);
        battle.Play(25);
        Assert.Equal(0u, battle.State.GetPlayerExperience(Own).TotalExperience);
        battle.Play(1);
        Assert.Equal((3u, 30u), battle.State.GetPlayerExperience(Own));

        var archer = battle.Battle.AddUnit(Own, "archer", 0);
        battle.Play(30);
        Assert.Equal(["a", "archer"], battle.Own.PowerUpData.RandomPowerUpsForWave!.Select(info => info.PowerUpId).Order());
        battle.Do(Choose(battle.Own, "archer"));
        Assert.Equal(2, archer.ManaPowerUp);
        battle.Do();
        battle.Do(Choose(battle.Own, "a"));
        Assert.True(battle.Own.HasBehavior("a"));
        battle.Do();
        Assert.Equal(["archer"], battle.Own.PowerUpData.RandomPowerUpsForWave!.Select(info => info.PowerUpId));
        Assert.Equal(
            [(0u, 1u), (1u, 2u), (2u, 3u)],
            battle.Heard<SimulationMessages.PowerUpExperienceLevelUnlocked>().Select(message => (message.OldLevel, message.NewLevel)));

        // When everything is at its maximum level, there is no empty offer.
        battle.Do(Choose(battle.Own, "archer"));
        battle.Own.ActivePowerUpLevels["archer"] = 3;
        battle.State.GetSystemState<ExperienceSystemState>().GetPlayerSystemState(Own).CurrentLevel = 4;
        battle.Play(2);
        Assert.False(battle.Own.PowerUpData.IsValid);
        Assert.Equal(3, battle.Heard<SimulationMessages.PowerUpExperienceLevelUnlocked>().Count());
    }

    [Fact]
    public void Mana_power_ups_that_would_not_raise_the_level_are_not_offered()
    {
        definitions.GetOrCreate<BattleExperienceLevelsDefinition>("battle_experience_levels").Update([new(0), new(10), new(20)]);
        using var battle = new PlayedBattle(new TestBattle(
            againstBot: false,
            waves: [Design.Wave()],
            powerUps: [definitions.PowerUp("a", levels: 1)],
            playableUnits: ["archer", "mage"],
            definitions: definitions));
        battle.Battle.AddGraph("monster_regular", Design.Mortal, isPassive: true);
        battle.Do();

        // Bought with mana. The first choice would also give level 2.
        battle.Own.SetManaPowerUpLevel("archer", 2);
        PlayedBattle.Hurt(battle.Battle.AddMonster(Own), 100);
        battle.Play(40);

        Assert.Equal(["a", "mage"], battle.Own.PowerUpData.RandomPowerUpsForWave!.Select(info => info.PowerUpId).Order());
    }

    PlayedBattle CreateDuel(params PowerUpDefinition[] powerUps) =>
        new(new TestBattle(waves: [Design.Wave(seconds: 1)], powerUps: powerUps, definitions: definitions));

    static Func<uint, PlayerAction> Choose(PlayerEntity player, string? id = null)
    {
        var offer = player.PowerUpData.RandomPowerUpsForWave!;
        return tick => new PowerUpSelectionAction(player.OwnerId, tick, 0, id is null ? offer[0] : offer.Single(info => info.PowerUpId == id));
    }
}
