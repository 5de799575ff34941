namespace Quorvel.Simulation.Tests;

/// <summary>The rewards of objectives, and how a battle ends.</summary>
public class OutcomeTests
{
    static readonly PlayerId Own = TestBattle.Own;
    static readonly PlayerId Bot = TestBattle.Bot;

    [Fact]
    public void Objectives_count_from_their_activation_and_pay_once()
    {
        BattleObjective[] objectives =
        [
            new SellUnitsObjective { RequiredAmount = 2, ManaReward = 30 },
            new KillMonstersObjective { MonsterCategory = MonsterCategory.Boss, ManaReward = 5 },
            new KillMonstersObjective { MonsterId = "monster_regular", RequiredAmount = 2, ManaReward = 10 },
            new SurviveSecondsObjective { RequiredAmount = 3 },
            new SpawnUnitObjective { UnitId = "mage" },
            new MergeUnitsObjective { ManaReward = 1000 },
        ];
        using var battle = new PlayedBattle(new TestBattle(waves: [Design.Wave()], objectives: objectives));
        var progress = new BattleObjectiveProgressHandler();
        void Sell()
        {
            var unit = battle.Battle.AddUnit(Own, "archer", 0);
            battle.Do(tick => new SellUnitAction(Own, unit.EntityId, tick));
        }

        battle.Play(31);
        Sell();
        battle.State.IsObjectiveActive = true;
        Sell();
        Assert.Equal(1, progress.GetObjectiveProgress(battle.Battle.Frame, Own, objectives[0]));
        Sell();
        foreach (var monster in new[] { "boss", "monster_regular", "boss", "monster_regular" })
            battle.State.BattleStats.GetStatsForPlayer(Own).AddMonsterKill(monster);
        battle.State.BattleStats.GetStatsForPlayer(Bot).RegisterUnitSpawn("mage");
        battle.Play(90);

        Assert.Equal(
            [objectives[0], objectives[1], objectives[2]],
            battle.Heard<SimulationMessages.ObjectiveManaRewardGained>().Select(message => message.Objective));
        Assert.Equal(100 + (3 * 5) + 30 + 5 + 10, battle.Own.GetMana());
        IEnumerable<int> Completed(PlayerId player) => Enumerable.Range(0, objectives.Length).Where(i => battle.State
            .GetSystemState<BattleObjectiveSystemState>().GetPlayerSystemState(player).CompletedObjectives.Contains(objectives[i]));
        Assert.Equal([0, 1, 2, 3], Completed(Own));
        Assert.Equal([3, 4], Completed(Bot));
    }

    [Fact]
    public void Surrender_ends_the_battle_in_the_next_tick()
    {
        using var battle = new PlayedBattle(new TestBattle(waves: [Design.Wave()]));
        battle.Do();
        battle.Do(tick => new SurrenderAction(Own, tick));
        Assert.True(battle.State.IsSimulationRunning);
        battle.Do();
        Assert.Equal((false, Bot), (battle.State.IsSimulationRunning, battle.Battle.BattleModel.WinningPlayerId));
    }

    [Theory]
    [InlineData(2, 2, null)]
    [InlineData(2, 3, "OFFLINE")]
    [InlineData(3, 3, "")]
    public void Battle_ends_when_a_player_has_no_hearts_left(int ownDamage, int botDamage, string? winner)
    {
        using var battle = new PlayedBattle(new TestBattle(waves: [Design.Wave()]));
        battle.Do();
        PlayedBattle.Hurt(battle.Own, ownDamage);
        PlayedBattle.Hurt(battle.Bot, botDamage);
        battle.Do();
        Assert.Equal(winner is null, battle.State.IsSimulationRunning);
        Assert.Equal(winner, battle.Battle.BattleModel.WinningPlayerId.Value);
    }

    [Fact]
    public void PvE_battle_is_won_after_the_last_wave_unless_no_hearts_are_left()
    {
        using var battle = new PlayedBattle(new TestBattle(
            againstBot: false, waves: [Design.Wave(seconds: 1), Design.Wave(seconds: 1, waitsForAll: true)]));
        battle.Do();
        var monster = battle.Battle.AddMonster(Own, speed: 0);
        battle.Play(300);
        Assert.Equal((true, 2u), (battle.State.IsSimulationRunning, battle.State.GetCurrentWave()));

        battle.State.RemoveEntity(monster.EntityId, EntityType.Monster);
        battle.Do();
        Assert.Equal((false, Own), (battle.State.IsSimulationRunning, battle.Battle.BattleModel.WinningPlayerId));
        PlayedBattle.Hurt(battle.Own, 3);
        battle.Do();
        Assert.Equal(PlayerId.Invalid, battle.Battle.BattleModel.WinningPlayerId);
    }
}
