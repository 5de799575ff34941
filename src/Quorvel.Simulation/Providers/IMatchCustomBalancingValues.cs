using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>What one battle changes in the numbers of game design.</summary>
public interface IMatchCustomBalancingValues
{
    /// <summary>Replaces all three factors of the monster; null leaves them.</summary>
    MonsterBalancingOverride? GetMonsterOverride(string monsterId);

    /// <summary>Null leaves the value as it is.</summary>
    Fix64? GetUnitValueMultiplier(string unitId, int mergeRank, string valueName);
}

public readonly record struct MonsterBalancingOverride(Fix64 HealthFactor, Fix64 SpeedFactor, Fix64 ManaFactor);
