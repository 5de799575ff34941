using Quorvel.Records;

namespace Quorvel.Content;

/// <summary>The groups of numbers that features read by name.</summary>
static class ConstantGroups
{
    public const string File = "constants.yaml";

    /// <summary>The first PvE battle counts ten tokens; the story between it and the duels needs some battles more.</summary>
    const float FirstPveStep = 10;

    static readonly string[] Divisors =
    [
        "botTrophiesDivisor", "baseCardLevelDivisor", "botMergeChanceReductionDivisor", "botSpellChanceGrowthDivisor",
        "botDamageReductionTrophiesThreshold",
    ];

    public static void Pack(ContentPack pack)
    {
        foreach (var (id, values) in pack.Content.Constants)
        {
            foreach (var (name, value) in values)
                pack.At(File, $"{id}.{name}").Expect(value != 0 || !Divisors.Contains(name), "is divided by and cannot be 0.");
            pack.Add(new GlobalConstantsDefinitionDto
            {
                Id = id,
                Properties = [.. values.Select(value => new PropertyDto { Property = value.Key, Value = value.Value })],
            });
        }

        pack.At(File, "questTypeUnlocks").Expect(
            pack.Content.GetConstant("questTypeUnlocks", "daily") == pack.Content.GetConstant("questTypeUnlocks", "seasonal"),
            "daily and seasonal must be the same: both pools are filled together.");
        var duels = pack.Content.GetConstant("pveUnlocks", "pvp");
        pack.At(File, "pveUnlocks.pvp").Expect(
            duels > FirstPveStep && duels % FirstPveStep == 0, "must be what a battle of the world map reaches, after the first one.");
    }
}
