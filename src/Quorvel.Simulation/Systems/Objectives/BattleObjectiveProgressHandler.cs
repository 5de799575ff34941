using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Computes a player's progress on an objective, for the battle and for views.</summary>
public sealed class BattleObjectiveProgressHandler
{
    /// <summary>The progress since the objectives became active. It continues beyond the required amount.</summary>
    public int GetObjectiveProgress(SimulationFrame frame, PlayerId playerId, BattleObjective objective) =>
        GetTotalObjectiveProgress(frame, playerId, objective) - frame.State
            .GetSystemState<BattleObjectiveSystemState>()
            .GetPlayerSystemState(playerId)
            .InitialProgressByObjectiveId.GetValueOrDefault(objective);

    /// <summary>The progress since the battle began.</summary>
    public int GetTotalObjectiveProgress(SimulationFrame frame, PlayerId playerId, BattleObjective objective)
    {
        var stats = frame.State.BattleStats.GetStatsForPlayer(playerId);
        return objective switch
        {
            KillMonstersObjective kill => GetKillMonstersObjectiveAmount(stats, kill),
            SpawnUnitObjective spawn when !string.IsNullOrEmpty(spawn.UnitId) => stats.GetSpawnedUnitsAmount(spawn.UnitId),
            SpawnUnitObjective => stats.GetTotalSpawnedUnits(),
            SurviveSecondsObjective => (int)TickUtils.TicksToSeconds(frame.State.BattleStats.TicksInMonsterPhases),
            MergeUnitsObjective => stats.GetTotalUnitMerges(),
            SellUnitsObjective => stats.GetUnitsSold(),
            _ => throw new NotSupportedException($"Objective of type {objective.GetType().Name} is not supported"),
        };
    }

    static int GetKillMonstersObjectiveAmount(BattlePlayerStats stats, KillMonstersObjective objective)
    {
        if (!string.IsNullOrEmpty(objective.MonsterId))
            return stats.GetKilledMonsterAmount(objective.MonsterId);
        return objective.MonsterCategory != MonsterCategory.Invalid
            ? stats.GetKilledMonstersByCategory(objective.MonsterCategory)
            : stats.GetTotalKilledMonsters();
    }
}
