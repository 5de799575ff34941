using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Spawns monsters and bosses, the same ones on every player's board.</summary>
sealed class MonsterSpawnSubSystem(BattleProviders providers, LocalLogger logger)
{
    /// <summary>The path that every board has. Bosses and monsters from the players' queues use it.</summary>
    const byte MainPathId = 0;

    readonly IBattleSimulationDataProvider battleDataProvider = providers.BattleDataProvider;
    readonly IBalancingDataProvider balancingDataProvider = providers.BalancingDataProvider;
    readonly IPositionProvider positionProvider = providers.PositionProvider;

    IReadOnlyList<MatchPlayer> Players => battleDataProvider.GetMatchContext().Players;

    /// <summary>Queues the monsters of the phase that is starting.</summary>
    public void QueueWaveSpawns(WaveSystemState waveState)
    {
        foreach (var waveEvent in battleDataProvider.GetWaveEvents(waveState.CurrentWave))
        {
            if (waveEvent is not SpawnMonstersWaveEvent spawn)
                continue;

            var interval = TickUtils.SecondsToTicks(spawn.SecondsBetweenSpawns);
            var tick = waveState.Phase!.PhaseStartTick + TickUtils.SecondsToTicks(spawn.SecondsSinceWaveStart);
            for (var i = 0; i < spawn.MonsterAmount; i++, tick += interval)
            {
                waveState.GlobalSpawnQueue.AddUnsorted(
                    new QueuedMonsterSpawn(tick, spawn.Monster, spawn.BaseHealth, spawn.PathId, waveState.CurrentWave));
            }
        }

        waveState.GlobalSpawnQueue.Sort();
    }

    public void SpawnDueMonsters(SimulationFrame frame, WaveSystemState waveState)
    {
        while (waveState.GlobalSpawnQueue.TryDequeue(frame.Tick, out var spawn))
        {
            logger.Log($"Spawn Monsters: {spawn.Monster.DefinitionId}");
            if (!positionProvider.TryGetOwnPathLength(spawn.PathId, out var pathLength))
            {
                logger.Error($"Tried to spawn monster on a non-existent path id: {spawn.PathId}");
                continue;
            }

            var baseSpeed = battleDataProvider.GetMonsterBaseSpeed(pathLength);
            foreach (var player in Players)
            {
                SpawnMonster(
                    frame, player.Id, spawn.Monster, spawn.BaseHealth, baseSpeed, respawnOnEnemy: true, spawn.PathId, spawn.OriginalWave);
            }
        }
    }

    /// <summary>Spawns at most one monster per player, however many are queued.</summary>
    public void SpawnFromPlayerQueues(SimulationFrame frame, WaveSystemState waveState)
    {
        // Indexed loop, because this runs constantly and enumerating an interface allocates.
        var players = Players;
        for (var i = 0; i < players.Count; i++)
        {
            var playerId = players[i].Id;
            if (!waveState.GetPlayerSystemState(playerId).TryGetNextMonsterDefinitionId(out var monsterId, out var respawnOnEnemy))
                continue;

            if (monsterId == BehaviorConstants.DefaultMonsterPlaceholder)
                monsterId = battleDataProvider.GetDefaultMonsterDefinitionId();
            var monster = balancingDataProvider.Get<MonsterDefinition>(monsterId);
            SpawnMonster(
                frame,
                playerId,
                monster,
                waveState.MonsterBaseHealth,
                GetMainPathSpeed(),
                respawnOnEnemy,
                MainPathId,
                waveState.CurrentWave);
        }
    }

    /// <summary>Removes all monsters. Their remaining health is added to the bosses. They do not count as killed and give no rewards.</summary>
    public void PrepareForBosses(SimulationFrame frame, WaveSystemState waveState)
    {
        var state = frame.State;
        foreach (var player in Players)
        {
            var playerState = waveState.GetPlayerSystemState(player.Id);
            playerState.RemainingMonsterHealth = GetMonsterHealth(state, player.Id);
            playerState.ClearSpawnQueue();
        }

        var monsters = new List<MonsterEntity>(state.Monsters.Count);
        foreach (var monster in state.Monsters)
            monsters.Add((MonsterEntity)monster.Copy());
        state.AddSimulationMessage(new SimulationMessages.MonstersClearedMessage(monsters));
        state.RemoveAllEntities(EntityType.Monster);
    }

    public void SpawnBosses(SimulationFrame frame, WaveSystemState waveState)
    {
        var baseSpeed = GetMainPathSpeed();
        var bossBaseHealth = battleDataProvider.GetBossBaseHealth(waveState.CurrentWave);
        var boss = balancingDataProvider.Get<MonsterDefinition>(waveState.WaveBossDefinitionId!);
        foreach (var player in Players)
        {
            // In late waves the sum may exceed the largest integer, and an overflow would give the boss negative health.
            var remaining = (int)waveState.GetPlayerSystemState(player.Id).RemainingMonsterHealth;
            var health = (int)Math.Min((long)remaining + bossBaseHealth, int.MaxValue);
            SpawnMonster(frame, player.Id, boss, health, baseSpeed, respawnOnEnemy: false, MainPathId, waveState.CurrentWave);
            frame.State.AddSimulationMessage(new SimulationMessages.BossSpawnedMessage(player.Id, boss.DefinitionId, health, remaining));
        }
    }

    static Fix64 GetMonsterHealth(SimulationState state, PlayerId playerId)
    {
        var health = Fix64.Zero;
        foreach (var monster in state.Monsters)
        {
            if (monster.OwnerId == playerId)
                health += monster.Health.NonNegativeValue;
        }

        return health;
    }

    Fix64 GetMainPathSpeed()
    {
        positionProvider.TryGetOwnPathLength(MainPathId, out var pathLength);
        return battleDataProvider.GetMonsterBaseSpeed(pathLength);
    }

    void SpawnMonster(
        SimulationFrame frame,
        PlayerId playerId,
        MonsterDefinition monster,
        int baseHealth,
        Fix64 baseSpeed,
        bool respawnOnEnemy,
        byte pathId,
        uint originalWave) => frame.State.AddEntity(EntityFactory.CreateMonsterEntity(
            battleDataProvider,
            balancingDataProvider,
            frame.State.CreateEntityId(playerId),
            frame.Tick,
            monster,
            position: Fix64.Zero,
            baseHealth,
            baseSpeed,
            respawnOnEnemy,
            pathId,
            originalWave,
            manaOnDeath: true,
            useHitPointFactor: true));
}
