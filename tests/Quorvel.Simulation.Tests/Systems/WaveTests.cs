namespace Quorvel.Simulation.Tests;

/// <summary>How a battle advances from wave to wave, and what happens in each wave.</summary>
public class WaveTests
{
    static readonly PlayerId Own = TestBattle.Own;
    static readonly PlayerId Bot = TestBattle.Bot;
    readonly GameDefinitionModel definitions = new();

    [Fact]
    public void Duel_with_bosses_and_power_ups_passes_through_all_phases()
    {
        using var battle = new PlayedBattle(new TestBattle(
            waves: [Design.Wave(boss: "boss", bossHealth: 100, seconds: 2, warmup: new WarmupConfig(1, 1, 0))],
            powerUps: [definitions.PowerUp("a", levels: 1), definitions.PowerUp("b", levels: 1)],
            definitions: definitions));

        battle.PlayUntil(WavePhaseType.BossMonster);
        Assert.Equal(
            "0 PlayerIntroduction, 0 NextBossSelection, 90 NextBossSelectionOutro, 120 PowerUpSelection, 330 PowerUpPresentation, 432 Warmup, "
            + "492 NormalMonster, 552 BossMonsterIntroduction, 702 BossMonster",
            battle.Phases);

        // The phase lasts until both bosses are gone.
        battle.State.RemoveEntity(battle.State.Monsters[0].EntityId, EntityType.Monster);
        battle.Play(30);
        Assert.Equal((1u, WavePhaseType.BossMonster), (battle.State.GetCurrentWave(), battle.State.GetCurrentWavePhase()));
        battle.State.RemoveEntity(battle.State.Monsters[0].EntityId, EntityType.Monster);
        battle.Do();
        Assert.Equal(WavePhaseType.NextBossSelection, battle.State.GetCurrentWavePhase());
        Assert.Equal(2, battle.Heard<SimulationMessages.WaveCompletedMessage>().Count());
    }

    [Fact]
    public void Phases_without_duration_pass_within_the_first_tick()
    {
        using var battle = new PlayedBattle(new TestBattle(waves: [Design.Wave()]));
        battle.Do();
        Assert.Equal(
            ["WavePhaseStartedMessage", "WavePhaseEndedMessage", "WaveStartedMessage", "WavePhaseStartedMessage"],
            battle.Messages.Select(entry => entry.Message.GetType().Name));
        Assert.Equal("0 PlayerIntroduction, 0 NormalMonster", battle.Phases);
    }

    [Fact]
    public void Monsters_of_a_wave_spawn_for_every_player_when_they_are_due()
    {
        var regular = definitions.Monster();
        SpawnMonstersWaveEvent[] spawns = [new(0, regular, 50, 0, 3, 0.5f), new(1, regular, 70, 0, 1, 0)];
        using var battle = new PlayedBattle(new TestBattle(waves: [Design.Wave(spawns, "boss", 0)], definitions: definitions));
        var counts = new List<int>();
        battle.PlayUntil(WavePhaseType.NormalMonster);
        for (var i = 0; i < 31; i++)
        {
            counts.Add(battle.State.Monsters.Count);
            battle.Do();
        }

        // The first pair spawns in the tick after the phase began, the second half a second after the beginning.
        Assert.Equal([0, 2, 2], [counts[0], counts[1], counts[14]]);
        Assert.Equal([4, 4], [counts[15], counts[29]]);

        // The last ones are due in the tick that ends the phase. They still spawn and are then removed with the others.
        Assert.Equal(WavePhaseType.BossMonsterIntroduction, battle.State.GetCurrentWavePhase());
        Assert.Equal(8, battle.Heard<SimulationMessages.MonstersClearedMessage>().Single().Monsters.Count);
    }

    [Fact]
    public void Boss_gains_the_health_of_the_monsters_its_player_left_alive()
    {
        using var battle = new PlayedBattle(new TestBattle(waves: [Design.Wave(boss: "boss", bossHealth: 100, seconds: 10)]));
        battle.Battle.AddMonster("boss", MonsterCategory.Boss, hitPointFactor: 2);
        battle.PlayUntil(WavePhaseType.NormalMonster);
        PlayedBattle.Hurt(battle.Battle.AddMonster(Own, health: 1000, speed: 0), 0.25f);
        battle.Battle.AddMonster(Own, health: 235, speed: 0);
        PlayedBattle.Hurt(battle.Battle.AddMonster(Own, health: 10, speed: 0), 500);
        battle.Battle.AddMonster(Bot, health: 5, speed: 0);
        battle.State.GetSystemState<WaveSystemState>().AddMonsterToSpawnQueue(Bot, "monster_regular", false);

        battle.PlayUntil(WavePhaseType.BossMonster);

        Assert.Equal(
            [(Bot, 5, 105), (Own, 1234, 1334)],
            battle.Heard<SimulationMessages.BossSpawnedMessage>().Select(boss => (boss.PlayerId, boss.RemainingMonstersHp, boss.BossStartHp)));
        Assert.Equal([210, 2668], battle.State.Monsters.Select(boss => (int)boss.BaseHealth));
    }

    [Fact]
    public void Boss_health_is_limited_to_the_largest_integer()
    {
        using var battle = new PlayedBattle(new TestBattle(waves: [Design.Wave(boss: "boss", bossHealth: 1_000_000_000, seconds: 1)]));
        battle.PlayUntil(WavePhaseType.NormalMonster);
        battle.Battle.AddMonster(Own, health: 2_000_000_000, speed: 0);
        battle.PlayUntil(WavePhaseType.BossMonster);
        Assert.Equal([1_000_000_000, int.MaxValue], battle.State.Monsters.Select(boss => (int)boss.BaseHealth));
    }

    [Fact]
    public void Monsters_from_the_opponent_spawn_one_by_one()
    {
        using var battle = new PlayedBattle(new TestBattle(waves: [Design.Wave([new SetMonsterBaseHealth(0, 40)])]));
        battle.Do();
        foreach (var id in new[] { BehaviorConstants.DefaultMonsterPlaceholder, "boss", "boss" })
            battle.State.GetSystemState<WaveSystemState>().AddMonsterToSpawnQueue(Own, id, false);

        battle.Play(31);

        Assert.Equal(["monster_regular", "boss"], battle.State.Monsters.Select(monster => monster.DefinitionId));
        Assert.All(battle.State.Monsters, monster => Assert.Equal((Own, 40), (monster.OwnerId, (int)monster.BaseHealth)));
    }

    [Fact]
    public void Each_player_completes_a_wave_without_boss_when_its_own_monsters_are_gone()
    {
        using var battle = new PlayedBattle(new TestBattle(waves: [Design.Wave(seconds: 1)]));
        battle.Do();
        var late = battle.Battle.AddMonster(Own, speed: 0);

        battle.Play(60);
        HashSet<uint> Completed(PlayerId player) => battle.State.BattleStats.GetStatsForPlayer(player).CompletedWaves;
        Assert.Equal(3u, battle.State.GetCurrentWave());
        Assert.Equal([2u], Completed(Own));
        Assert.Equal([1u, 2u], Completed(Bot));

        battle.State.RemoveEntity(late.EntityId, EntityType.Monster);
        battle.Do();
        Assert.Equal([1u, 2u], Completed(Own).Order());
    }

    [Fact]
    public void Waves_wait_only_for_their_own_monsters()
    {
        using var battle = new PlayedBattle(new TestBattle(waves: [Design.Wave(seconds: 1, waitsForAll: true)]));
        battle.Do();
        var monster = battle.Battle.AddMonster(Own, speed: 0);
        battle.Play(60);
        Assert.Equal(1u, battle.State.GetCurrentWave());

        battle.State.RemoveEntity(monster.EntityId, EntityType.Monster);
        battle.Do();
        battle.Battle.AddMonster(Own, speed: 0); // A monster of the first wave in the second one.
        battle.Play(30);
        Assert.Equal(3u, battle.State.GetCurrentWave());
    }

    /// <summary>The warm-up takes 2 + 4 seconds, and skipping it gives up to 80 mana.</summary>
    [Theory]
    [InlineData(1, null, "SkipWarmupAction is only allowed after the start delay.")]
    [InlineData(59, null, "SkipWarmupAction is only allowed after the start delay.")]
    [InlineData(60, 80, "")]
    [InlineData(120, 40, "")]
    [InlineData(180, null, "SkipWarmupAction is only allowed in the warmup phase.")]
    public void Skipping_a_warm_up_earlier_gives_more_mana(int tick, int? reward, string refusal)
    {
        using var battle = new PlayedBattle(new TestBattle(waves: [Design.Wave(warmup: new WarmupConfig(2, 4, 80))]));
        battle.Play(tick);
        var log = battle.Refuse(now => new SkipWarmupAction(Own, 1, now), now => new SkipWarmupAction(Own, 2, now));

        Assert.EndsWith(refusal, log);
        Assert.Equal(reward, battle.Heard<SimulationMessages.WarmupSkippedMessage>().FirstOrDefault()?.FinalManaReward);
        battle.Do();
        Assert.Equal(100 + (reward ?? 0), battle.Own.GetMana());
        Assert.Equal(reward is null && tick < 180, battle.State.GetCurrentWavePhase() == WavePhaseType.Warmup);
    }

    [Fact]
    public void First_player_with_enough_kills_wins_frenzy_mode_and_the_other_is_penalised()
    {
        using var battle = new PlayedBattle(new TestBattle(
            waves: [Design.Wave([new ToggleFrenzyMode(1, true), new ToggleFrenzyMode(20, false)], frenzyKills: 2)]));
        battle.Battle.AddGraph("monster_regular", Design.Mortal, isPassive: true);
        battle.Battle.AddGraph(
            "frenzy_mode_loser",
            "1 Start; 2 ApplyDamage; 3 Value{ValueFix 1}; 4 SelfEntity; 5 RemoveBehavior; 1:0>2:0, 3:12>2:62, 4:3>2:3, 2:0>5:0");
        battle.Do();
        void Kill(PlayerId player) => PlayedBattle.Hurt(battle.Battle.AddMonster(player, speed: 0), 150);
        battle.Battle.AddMonster(Bot, speed: 0); // Living monsters do not count.

        Kill(Bot); // Before frenzy mode begins.
        battle.Play(35);
        Kill(Bot);
        Kill(Own);
        battle.Play(5);
        Kill(Own);
        battle.Play(5);
        Kill(Bot); // Too late.
        battle.Play(5);

        Assert.Equal(
            [(Bot, 1), (Own, 1), (Own, 2)],
            battle.Heard<SimulationMessages.FrenzyModeKillMessage>().Select(kill => (kill.PlayerId, kill.KillCount)));
        Assert.Equal("OFFLINE", battle.State.GetFrenzyModeWinner());
        Assert.Equal(1, battle.State.BattleStats.GetStatsForPlayer(Own).GetFrenzyModeWins());
        Assert.Equal((3, 2), (battle.Own.GetHealth(), battle.Bot.GetHealth()));

        battle.Play(600);
        Assert.Equal([true, false], battle.Heard<SimulationMessages.FrenzyModeToggledMessage>().Select(message => message.IsActive));
    }
}
