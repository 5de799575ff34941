namespace Quorvel.Data;

/// <summary>The costs and benefits of upgrades for the cards of one rarity.</summary>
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

/// <param name="CardCosts">The cards needed to reach this level from the previous one.</param>
/// <param name="GoldCosts">The gold needed to reach this level from the previous one.</param>
/// <param name="CriticalDamageFactorIncrease">The critical damage that a unit of this level adds for its player.</param>
public sealed record UnitEconomyCardLevelDefinition(
    int CardLevel,
    long CardCosts,
    long GoldCosts,
    long CrystalCosts,
    float CriticalDamageFactorIncrease);
