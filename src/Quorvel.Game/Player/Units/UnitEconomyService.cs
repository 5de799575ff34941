using Quorvel.Data;

namespace Quorvel.Units;

/// <summary>The costs and benefits of each card level, by rarity.</summary>
public interface IUnitEconomyService
{
    /// <summary>Levels outside the defined range use the nearest definition.</summary>
    UnitEconomyCardLevelDefinition GetDefinitionForLevelAndRarity(int level, UnitRarity rarity);
}

public sealed class UnitEconomyService(IGameDefinitionDataProvider definitions) : IUnitEconomyService
{
    public UnitEconomyCardLevelDefinition GetDefinitionForLevelAndRarity(int level, UnitRarity rarity)
    {
        var economy = definitions.GetAll<UnitEconomyDefinition>().FirstOrDefault(definition => definition.Rarity == rarity)
            ?? throw new ArgumentOutOfRangeException(
                nameof(rarity), $"Could not find economyCardLevelDefinition for rarity: {rarity} and level {level}");
        return economy.CardLevels.FindLast(entry => entry.CardLevel <= level) ?? economy.CardLevels[0];
    }
}
