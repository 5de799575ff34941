namespace Quorvel.Simulation.Tests;

/// <summary>What holds for every tick, whatever happens in it.</summary>
public class EveryTickTests
{
    static readonly PlayerId Own = TestBattle.Own;
    static readonly PlayerId Bot = TestBattle.Bot;
    readonly GameDefinitionModel definitions = new();

    /// <summary>Both players buy, merge and sell units, choose power-ups and ring the bell, while arrows fly at monsters and bosses.</summary>
    [Fact]
    public void A_copy_taken_in_the_middle_of_a_wave_goes_on_like_the_battle_itself()
    {
        using var battle = CreateDuel();
        PlayToWave(battle, 4);
        battle.PlayUntil(WavePhaseType.NormalMonster);
        battle.Play(50);
        var copy = battle.Battle.Frame.Copy();

        PlayToWave(battle, 6);
        var played = StateHash.Describe(battle.State);
        battle.Battle.Frame = copy;
        PlayToWave(battle, 6);
        Assert.Equal(played, StateHash.Describe(battle.State));
    }

    /// <summary>With a hundred monsters, a full board, a race and objectives that wait.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_tick_in_which_nothing_comes_or_goes_takes_no_memory(bool againstBot)
    {
        definitions.GetOrCreate<BattleExperienceLevelsDefinition>("battle_experience_levels").Update([new(0), new(10)]);
        using var battle = new PlayedBattle(new TestBattle(
            againstBot,
            waves: [Design.Wave([new ToggleFrenzyMode(0, true)], frenzyKills: 5)],
            powerUps: [definitions.PowerUp("a", levels: 1)],
            objectives: [new KillMonstersObjective(), new SurviveSecondsObjective { RequiredAmount = 1000 }, new SpawnUnitObjective()],
            definitions: definitions));
        battle.Battle.AddGraph("monster_regular", Design.Mortal, isPassive: true);
        battle.PlayUntil(WavePhaseType.NormalMonster);
        foreach (var player in battle.Battle.Context.Players)
        {
            for (var slot = 0; slot < 15; slot++)
                battle.Battle.AddUnit(player.Id, "archer", slot);
            for (var i = 0; i < 50; i++)
                battle.Battle.AddMonster(player.Id, speed: 0.0001f);
        }

        battle.MeasureMemory(100);
        Assert.Equal(0, battle.MeasureMemory(300));
    }

    PlayedBattle CreateDuel()
    {
        var battle = new PlayedBattle(new TestBattle(
            waves:
            [
                Design.Wave(
                    [
                        new SetMonsterBaseHealth(0, 20),
                        new SpawnMonstersWaveEvent(0, definitions.Monster(), 20, 0, 12, 0.25f),
                        new ToggleFrenzyMode(1, true),
                    ],
                    "boss",
                    seconds: 1,
                    frenzyKills: 5,
                    bossHealth: 50),
            ],
            powerUps: [definitions.PowerUp("a", levels: [1, 2]), definitions.PowerUp("b", isTemporary: true, levels: 1)],
            definitions: definitions));

        // They take no hearts: this is about time.
        definitions.Monster().Update(MonsterCategory.Regular, 1, 4, 8, 10, new() { ["heart_damage"] = 0 });
        definitions.Monster("boss").Update(MonsterCategory.Boss, 1, 4, 8, 10, new() { ["heart_damage"] = 0 });
        battle.Battle.AddGraphsOfAFight(GraphPatterns.Hit);
        battle.Battle.AddGraph("ability_hero_trainer", "1 Start; 2 Destroy; 1:0>2:0");
        return battle;
    }

    static void PlayToWave(PlayedBattle battle, uint wave)
    {
        while (battle.State.GetCurrentWave() < wave)
        {
            Assert.True(battle.Tick < 100_000, battle.Phases);
            battle.Do([.. GetCommands(battle, Own), .. GetCommands(battle, Bot)]);
            battle.Play(9);
        }
    }

    static IEnumerable<Func<uint, PlayerAction>> GetCommands(PlayedBattle battle, PlayerId playerId)
    {
        var state = battle.State;
        var player = state.GetPlayerEntity(playerId)!;
        if (state.GetCurrentWavePhase() == WavePhaseType.PowerUpSelection && !player.SelectedPowerUpIds.ContainsKey(state.GetCurrentWave()))
        {
            if (player.PowerUpData.RandomPowerUpsForWave is [.., var last])
                yield return tick => new PowerUpSelectionAction(playerId, tick, state.GetCurrentWave(), last);
        }

        if (!state.IsPlayPhase())
            yield break;

        var units = state.Units.Where(unit => unit.OwnerId == playerId).ToList();
        if (player.GetMana() >= player.GetFinalUnitCost(battle.Battle.Data) && units.Count < 15)
        {
            var unitId = battle.Battle.Context.GetPlayer(playerId)!.Deck[state.GetNextUnitSpawnIndex(playerId)].DefinitionId;
            yield return tick => new SpawnUnitAction(playerId, tick, unitId, UnitPosition.UndefinedBoardPosition, -1);
        }

        var equals = units.GroupBy(unit => unit.MergeRank).FirstOrDefault(group => group.Count() > 1)?.ToList();
        if (equals is [{ MergeRank: < 4 } start, var end, ..])
            yield return tick => new MergeUnitsAction(playerId, tick, start.EntityId, start.Position, end.EntityId, end.Position);
        else if (units.Count > 4)
            yield return tick => new SellUnitAction(playerId, units[0].EntityId, tick);
        if (state.GetHeroEntity(playerId) is { } hero && hero.Morale == hero.MaxMorale)
            yield return tick => new UseHeroAbilityAction(playerId, tick);
    }
}
