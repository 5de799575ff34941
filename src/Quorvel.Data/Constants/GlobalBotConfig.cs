using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>The bot's parameters. The bot controller sets them before each battle; until then, all are 0.</summary>
public static class GlobalBotConfig
{
    public static float BotProtectionThreshold { get; private set; }
    public static float BotRandomDelayLowerBoundary { get; private set; }
    public static float BotRandomDelayUpperBoundary { get; private set; }
    public static float BotTrophiesExponent { get; private set; }
    public static float BotTrophiesDivisor { get; private set; }
    public static float BotMergeBaseChanceReduction { get; private set; }
    public static float BotMergeChanceReductionDivisor { get; private set; }
    public static float BotSpellBaseChance { get; private set; }
    public static float BotSpellChanceGrowthDivisor { get; private set; }
    public static float BotInitialUnitSpawnAmount { get; private set; }
    public static float BotSpawnHandicapMaxDelay { get; private set; }
    public static float BotSpawnHandicapTrophyLimit { get; private set; }

    public static int StartDeckMaxTrophies { get; private set; }
    public static int MinimumTotalCardLevel { get; private set; }
    public static int BaseCardLevelDivisor { get; private set; }
    public static int BonusCardLevelMultiplicator { get; private set; }

    public static Fix64 BotDamageReductionTrophiesThreshold { get; private set; }
    public static Fix64 BotDamageBaseFactor { get; private set; }
    public static Fix64 BotDamageTrophyFactor { get; private set; }

    /// <summary>Reads the groups "botStrategies", "botDeckSelection" and "botDamageSettings".</summary>
    public static void Setup(
        GlobalConstantsDefinition botStrategyValues,
        GlobalConstantsDefinition botDeckValues,
        GlobalConstantsDefinition botDamageSettings)
    {
        BotProtectionThreshold = botStrategyValues.GetValue("botProtectionThreshold");
        BotRandomDelayLowerBoundary = botStrategyValues.GetValue("botRandomDelayLowerBoundary");
        BotRandomDelayUpperBoundary = botStrategyValues.GetValue("botRandomDelayUpperBoundary");
        BotTrophiesExponent = botStrategyValues.GetValue("botTrophiesExponent");
        BotTrophiesDivisor = botStrategyValues.GetValue("botTrophiesDivisor");
        BotMergeBaseChanceReduction = botStrategyValues.GetValue("botMergeBaseChanceReduction");
        BotMergeChanceReductionDivisor = botStrategyValues.GetValue("botMergeChanceReductionDivisor");
        BotSpellBaseChance = botStrategyValues.GetValue("botSpellBaseChance");
        BotSpellChanceGrowthDivisor = botStrategyValues.GetValue("botSpellChanceGrowthDivisor");
        BotInitialUnitSpawnAmount = botStrategyValues.GetValue("botInitialUnitSpawnAmount");
        BotSpawnHandicapMaxDelay = botStrategyValues.GetValue("botSpawnHandicapMaxDelay");
        BotSpawnHandicapTrophyLimit = botStrategyValues.GetValue("botSpawnHandicapTrophyLimit");

        StartDeckMaxTrophies = GetInt(botDeckValues, "startDeckMaxTrophies");
        MinimumTotalCardLevel = GetInt(botDeckValues, "minimumTotalCardLevel");
        BaseCardLevelDivisor = GetInt(botDeckValues, "baseCardLevelDivisor");
        BonusCardLevelMultiplicator = GetInt(botDeckValues, "bonusCardLevelMultiplicator");

        BotDamageReductionTrophiesThreshold = (Fix64)botDamageSettings.GetValue("botDamageReductionTrophiesThreshold");
        BotDamageBaseFactor = (Fix64)botDamageSettings.GetValue("botDamageBaseFactor");
        BotDamageTrophyFactor = (Fix64)botDamageSettings.GetValue("botDamageTrophyFactor");
    }

    static int GetInt(GlobalConstantsDefinition values, string propertyName) =>
        (int)Math.Round((double)values.GetValue(propertyName), MidpointRounding.ToEven);
}
