using Quorvel.Data;

namespace Quorvel.Units;

/// <summary>Heroes for previewing screens without a player.</summary>
static class SampleUnits
{
    internal static UnitDefinition Archer { get; } = Make("unit_archer", UnitRarity.Common);
    internal static UnitDefinition Count { get; } = Make("unit_vampire", UnitRarity.Legendary);

    static UnitDefinition Make(string id, UnitRarity rarity)
    {
        var unit = new UnitDefinition(id);
        unit.Update(
            UnitType.Damage, rarity, UnitTarget.First, faction: "", arenaUnlockId: "arena_1", isInitialUnit: true, new ResourceDefinition(id),
            [.. Enumerable.Range(1, 3).Select(level => new UnitCardLevelData(level, 0, new() { ["damage"] = 16 + (2 * level), ["attack_range"] = 4 }))],
            Unchanged(UnitDefinition.MaxManaPowerUpLevel), Unchanged(UnitDefinition.MaxMergeRank));
        return unit;
    }

    static List<ModifiersData> Unchanged(int highest) => [.. Enumerable.Range(2, highest - 1).Select(level => new ModifiersData(level, []))];
}
