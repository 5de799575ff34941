using Quorvel.Battle;
using Quorvel.Core;

namespace Quorvel.Tests.Battle;

public sealed class BalancingTests
{
    /// <summary>A battle for archers, based on one for everybody.</summary>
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
    [InlineData("archer", 3, "damage", 2)] // As the battle has it that this one is based on.
    [InlineData("hunter", 2, "damage", null)] // That one's change is taken back.
    [InlineData("archer", 2, "attack_speed", null)]
    public void A_battle_changes_what_it_names_and_takes_the_rest_from_the_one_it_is_based_on(string unit, int rank, string name, int? expected) =>
        Assert.Equal(expected is { } factor ? (Fix64)factor : null, values.GetUnitValueMultiplier(unit, rank, name));

    [Theory]
    [InlineData("rat", 2)]
    [InlineData("wasp", 4)]
    [InlineData("spider", null)]
    public void The_same_holds_for_its_pests(string monster, int? healthFactor) =>
        Assert.Equal(healthFactor, (int?)values.GetMonsterOverride(monster)?.HealthFactor);
}
