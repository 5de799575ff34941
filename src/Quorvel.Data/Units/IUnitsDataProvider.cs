using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Answers questions about the player's collection of units.</summary>
public interface IUnitsDataProvider
{
    bool HasUnit(string unitDefinitionId);

    bool HasUnit(UnitDefinition definition);

    UnitVO? GetUnit(UnitDefinition definition);

    UnitVO? GetUnit(string unitDefinitionId);

    List<UnitVO> GetUnitsInInventory();

    long GetRequiredCardsAmountForNextLevel(UnitRarity rarity, int unitLevel);

    /// <summary>1 for a unit that the player does not own: its first card unlocks it.</summary>
    long GetRequiredCardsAmountForNextLevel(UnitDefinition definition);

    long GetRequiredGoldAmountForNextLevel(UnitRarity rarity, int unitLevel);

    UnitEconomyDefinition? GetEconomyDefinition(UnitRarity rarity);

    /// <summary>The critical damage of the player's whole collection.</summary>
    Fix64 GetCriticalDamageAmount();

    /// <summary>The critical damage that the next level adds, or nothing when it adds none.</summary>
    float? GetCriticalDamageFactorIncreaseStep(UnitRarity rarity, int unitLevel);

    /// <summary>The units that the player's progress makes available.</summary>
    List<UnitDefinition> GetUnlockedUnits();

    List<UnitDefinition> GetUnlockedUnits(UnitRarity rarity);
}

/// <summary>Changes the player's collection of units.</summary>
public interface IUnitsService
{
    /// <summary>Adds a unit that the player does not own yet, at its lowest card level.</summary>
    void AddUnit(UnitDefinition definition);

    void AddOrUpdateUnit(UnitDefinition definition, int level);

    /// <summary>Pays for one level more, if the player can; answers the unit, upgraded or not.</summary>
    UnitVO? UpgradeUnit(UnitDefinition definition);
}
