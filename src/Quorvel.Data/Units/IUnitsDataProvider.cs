using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Read access to the player's collection of units.</summary>
public interface IUnitsDataProvider
{
    bool HasUnit(string unitDefinitionId);

    bool HasUnit(UnitDefinition definition);

    UnitVO? GetUnit(UnitDefinition definition);

    UnitVO? GetUnit(string unitDefinitionId);

    List<UnitVO> GetUnitsInInventory();

    long GetRequiredCardsAmountForNextLevel(UnitRarity rarity, int unitLevel);

    /// <summary>1 for a unit that the player doesn't own, as its first card unlocks it.</summary>
    long GetRequiredCardsAmountForNextLevel(UnitDefinition definition);

    long GetRequiredGoldAmountForNextLevel(UnitRarity rarity, int unitLevel);

    UnitEconomyDefinition? GetEconomyDefinition(UnitRarity rarity);

    /// <summary>The critical damage from the player's whole collection.</summary>
    Fix64 GetCriticalDamageAmount();

    /// <summary>The critical damage that the next level adds, or null if it adds none.</summary>
    float? GetCriticalDamageFactorIncreaseStep(UnitRarity rarity, int unitLevel);

    /// <summary>The units unlocked by the player's progress.</summary>
    List<UnitDefinition> GetUnlockedUnits();

    List<UnitDefinition> GetUnlockedUnits(UnitRarity rarity);
}

/// <summary>Changes the player's collection of units.</summary>
public interface IUnitsService
{
    /// <summary>Adds a unit that the player does not own yet, at its lowest card level.</summary>
    void AddUnit(UnitDefinition definition);

    void AddOrUpdateUnit(UnitDefinition definition, int level);

    /// <summary>Upgrades a unit by one level if the player can afford it. Returns the unit in either case.</summary>
    UnitVO? UpgradeUnit(UnitDefinition definition);
}
