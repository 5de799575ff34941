using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>A match's changes to the balancing values of the game design.</summary>
public sealed class MatchCustomBalancingValues : ConfigAsset, IMatchCustomBalancingValues
{
    /// <summary>Provides the values that are not listed here.</summary>
    [Authored] MatchCustomBalancingValues? parent;

    [Authored] public MonsterValueOverride[] MonsterOverrides { get; set; } = [];
    [Authored] public UnitBalancingValueMultiplier[] UnitBalancingMultipliers { get; set; } = [];

    internal MatchCustomBalancingValues? Parent { set => parent = value; }

    public MonsterBalancingOverride? GetMonsterOverride(string monsterId)
    {
        foreach (var entry in MonsterOverrides)
        {
            if (entry.MonsterId == monsterId)
                return new((Fix64)entry.HealthFactor, (Fix64)entry.SpeedFactor, (Fix64)entry.ManaFactor);
        }

        return parent?.GetMonsterOverride(monsterId);
    }

    public Fix64? GetUnitValueMultiplier(string unitId, int mergeRank, string valueName)
    {
        foreach (var entry in UnitBalancingMultipliers)
        {
            if (entry.MergeRank != mergeRank || entry.UnitId != unitId || entry.Name != valueName)
                continue;

            // 0 cancels the parent's multiplier.
            var multiplier = (Fix64)entry.Value;
            return multiplier == Fix64.Zero ? null : multiplier;
        }

        return parent?.GetUnitValueMultiplier(unitId, mergeRank, valueName);
    }

    public struct MonsterValueOverride
    {
        [Authored] public string MonsterId;
        [Authored] public float HealthFactor;
        [Authored] public float SpeedFactor;
        [Authored] public float ManaFactor;
    }

    public struct UnitBalancingValueMultiplier
    {
        [Authored] public string UnitId;
        [Authored] public int MergeRank;
        [Authored] public string Name;
        [Authored] public float Value;
    }
}
