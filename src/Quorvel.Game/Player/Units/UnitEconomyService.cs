using Quorvel.Data;

namespace Quorvel.Units;

/// <summary>Knows what the cards of a rarity cost and bring, level by level.</summary>
public interface IUnitEconomyService
{
    /// <summary>The nearest level that there is: the last one goes on for ever.</summary>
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
