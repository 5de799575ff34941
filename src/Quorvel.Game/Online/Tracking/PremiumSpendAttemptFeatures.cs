namespace Quorvel.Online;

// How events name a feature that costs premium currency: the part of the game, and the item.

/// <summary>The items that are sold in all kinds of battles.</summary>
interface IBattleFeatureTypeResolver
{
    string UnitHeal { get; }
    string UnitRevive { get; }
    string UnitHealAll { get; }
    string GetMainType();
}

class PremiumSpendAttemptBattle(string mainType) : IBattleFeatureTypeResolver
{
    public string UnitHeal => "unit_heal";
    public string UnitRevive => "unit_revive";
    public string UnitHealAll => "unit_heal_all";
    public string GetMainType() => mainType;
}

sealed class PremiumSpendAttemptCampaignMapFeatures() : PremiumSpendAttemptBattle("campaign_map");
sealed class PremiumSpendAttemptQuestFeatures() : PremiumSpendAttemptBattle("quest");
sealed class PremiumSpendAttemptTreasureHuntFeatures() : PremiumSpendAttemptBattle("treasure_hunt");

/// <summary>For battles that belong to no part of the game.</summary>
sealed class PremiumSpendAttemptDefaultFeatures : IBattleFeatureTypeResolver
{
    public string UnitHeal => "";
    public string UnitRevive => "";
    public string UnitHealAll => "";
    public string GetMainType() => "";
}

static class PremiumSpendAttemptInGameEventFeatures
{
    /// <summary>Formatted with the name of an offer.</summary>
    public const string Buy = "{0}_buy";
}

static class PremiumSpendAttemptResearchTreeFeatures
{
    public const string MainType = "research_tree", InstantResearch = "instant_research";
}

static class PremiumSpendAttemptTradingFeatures
{
    public const string MainType = "trading", InstantTrade = "instant_trade";
}

static class PremiumSpendAttemptWonderFeatures
{
    public const string MainType = "wonder", InstantUpgrade = "instant_upgrade";
}
