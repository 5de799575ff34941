using Quorvel.Battle;
using Quorvel.Core;

namespace Quorvel.Tests.Battle;

public sealed class BalancingTests
{
    /// <summary>The values of a battle that is based on another one.</summary>
    static readonly MatchCustomBalancingValues values = new()
    {
        MonsterOverrides = [new() { MonsterId = "rat", HealthFactor = 2, SpeedFactor = 0.5f, ManaFactor = 3 }],
        UnitBalancingMultipliers =
            [new() { UnitId = "archer", MergeRank = 2, Name = "damage", Value = 3 }, new() { UnitId = "hunter", MergeRank = 2, Name = "damage", Value = 0 }],
        Parent = new()
        {
            MonsterOverrides = [new() { MonsterId = "rat", HealthFactor = 9 }, new() { MonsterId = "wasp", HealthFactor = 4 }],
            UnitBalancingMultipliers =
                [new() { UnitId = "archer", MergeRank = 3, Name = "damage", Value = 2 }, new() { UnitId = "hunter", MergeRank = 2, Name = "damage", Value = 7 }],
        },
    };

    [Theory]
    [InlineData("archer", 2, "damage", 3)]
    [InlineData("archer", 3, "damage", 2)] // Inherited from the parent.
    [InlineData("hunter", 2, "damage", null)] // Cancels the parent's value.
    [InlineData("archer", 2, "attack_speed", null)]
    public void Unit_values_that_a_battle_does_not_set_come_from_its_parent(string unit, int rank, string name, int? expected) =>
        Assert.Equal(expected is { } factor ? (Fix64)factor : null, values.GetUnitValueMultiplier(unit, rank, name));

    [Theory]
    [InlineData("rat", 2)]
    [InlineData("wasp", 4)]
    [InlineData("spider", null)]
    public void Monster_values_that_a_battle_does_not_set_come_from_its_parent(string monster, int? healthFactor) =>
        Assert.Equal(healthFactor, (int?)values.GetMonsterOverride(monster)?.HealthFactor);
}
