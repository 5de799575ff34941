namespace Quorvel.Data;

/// <summary>What the cards of one rarity cost to upgrade, and what the upgrades bring.</summary>
public sealed class UnitEconomyDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public UnitRarity Rarity { get; private set; }

    /// <summary>Ascending by card level.</summary>
    public List<UnitEconomyCardLevelDefinition> CardLevels { get; private set; } = [];

    public void Update(UnitRarity rarity, List<UnitEconomyCardLevelDefinition> cardLevels)
    {
        Rarity = rarity;
        CardLevels = cardLevels;
    }
}

/// <param name="CardCosts">The cards that lead here from the level below.</param>
/// <param name="GoldCosts">The gold that leads here from the level below.</param>
/// <param name="CriticalDamageFactorIncrease">The critical damage that one unit of this level adds for its player.</param>
public sealed record UnitEconomyCardLevelDefinition(
    int CardLevel,
    long CardCosts,
    long GoldCosts,
    long CrystalCosts,
    float CriticalDamageFactorIncrease);
