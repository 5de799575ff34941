using Quorvel.Records;

namespace Quorvel.Content;

/// <summary>The groups of numbers that features read by name.</summary>
static class ConstantGroups
{
    public const string File = "constants.yaml";

    /// <summary>The numbers that features need. Without them, a feature fails, and with it the menu or a battle.</summary>
    static readonly (string Group, string Names)[] Required =
    [
        ("battleSettings", "criticalHitChance minBaseCriticalHitFactor"),
        ("frenzyModeSettings", "bossSpeedBonus miniBossSpawnInterval"),
        ("botStrategies", "botRandomDelayLowerBoundary botRandomDelayUpperBoundary botInitialUnitSpawnAmount botSpawnHandicapMaxDelay "
            + "botSpawnHandicapTrophyLimit botMergeBaseChanceReduction botMergeChanceReductionDivisor botSpellBaseChance "
            + "botSpellChanceGrowthDivisor botTrophiesExponent botTrophiesDivisor botProtectionThreshold"),
        ("botDeckSelection", "startDeckMaxTrophies minimumTotalCardLevel baseCardLevelDivisor bonusCardLevelMultiplicator"),
        ("botDamageSettings", "botDamageReductionTrophiesThreshold botDamageBaseFactor botDamageTrophyFactor"),
        ("winStreak", "minWonBattlesAmount trophyBonus"),
        ("pve", "tokensPerWin"),
        ("pveUnlocks", "pvp powerups"),
        ("questTypeUnlocks", "career daily seasonal hiddenlifetimetasks"),
        ("questPoolDaily", "normal premium"),
        ("questPoolSeasonalEasy", "normal premium"),
        ("seasonPass", "unlockTrophies purchasePass purchaseWithLevels purchasePassLevelsCount purchaseSkipLevel"),
        ("tutorial", "restoreKitchenTrophies"),
        ("garrison", "minCollectCoinAmount"),
        ("premiumFeatures", "timeCutPremiumCostExponent timeCutPremiumCostFactor"),
    ];

    static readonly string[] Divisors =
    [
        "botTrophiesDivisor", "baseCardLevelDivisor", "botMergeChanceReductionDivisor", "botSpellChanceGrowthDivisor",
        "botDamageReductionTrophiesThreshold", "tokensPerWin",
    ];

    public static void Pack(ContentPack pack)
    {
        foreach (var (group, names) in Required)
        {
            foreach (var name in names.Split(' '))
                pack.At(File, group).Expect(pack.Content.Constants.GetValueOrDefault(group)?.ContainsKey(name) == true, $"needs {name}.");
        }

        foreach (var (id, values) in pack.Content.Constants)
        {
            foreach (var (name, value) in values)
            {
                var place = pack.At(File, $"{id}.{name}");
                place.Expect(value != 0 || !Divisors.Contains(name), "is used as a divisor and must not be 0.");
                place.Expect(value <= 1 || !name.EndsWith("Chance", StringComparison.Ordinal), "is a chance and must be from 0 to 1.");
                pack.At(File, id).CheckTime(name, value);
            }

            pack.Add(new GlobalConstantsDefinitionDto
            {
                Id = id,
                Properties = [.. values.Select(value => new PropertyDto { Property = value.Key, Value = value.Value })],
            });
        }

        pack.At(File, "questTypeUnlocks").Expect(
            pack.Content.GetConstant("questTypeUnlocks", "daily") == pack.Content.GetConstant("questTypeUnlocks", "seasonal"),
            "daily and seasonal must be the same, because both pools are filled together.");

        const int Step = LaddersFile.TokensPerPveStep;
        pack.At(File, "pve.tokensPerWin").Expect(
            pack.Content.GetConstant("pve", "tokensPerWin") == Step, $"must be {Step}, because the ladder and the map count in steps of that size.");
        // The story needs a few more battles than the first one before duels unlock.
        var duels = pack.Content.GetConstant("pveUnlocks", "pvp");
        pack.At(File, "pveUnlocks.pvp").Expect(
            duels > Step && duels % Step == 0, "must be a number of tokens that the player reaches by winning a battle on the world map, but not the first one.");
    }
}
