using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Changes to game design values that apply to a single battle.</summary>
public interface IMatchCustomBalancingValues
{
    /// <summary>Replaces all three factors of the monster. Null keeps them.</summary>
    MonsterBalancingOverride? GetMonsterOverride(string monsterId);

    /// <summary>Null keeps the value.</summary>
    Fix64? GetUnitValueMultiplier(string unitId, int mergeRank, string valueName);
}

public readonly record struct MonsterBalancingOverride(Fix64 HealthFactor, Fix64 SpeedFactor, Fix64 ManaFactor);
