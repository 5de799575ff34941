using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Simulation;

namespace Quorvel.Units;

public sealed class UnitsDataProvider(
    UnitsModel model, IGameDefinitionDataProvider definitions, IArenaLadderDataProvider arenaLadder, IUnitEconomyService economy)
    : IUnitsDataProvider
{
    public bool HasUnit(string unitDefinitionId) => model.UnitsByDefinitionId.ContainsKey(unitDefinitionId);
    public bool HasUnit(UnitDefinition definition) => HasUnit(definition.DefinitionId);
    public UnitVO? GetUnit(UnitDefinition definition) => GetUnit(definition.DefinitionId);
    public UnitVO? GetUnit(string unitDefinitionId) => model.UnitsByDefinitionId.GetValueOrDefault(unitDefinitionId);
    public List<UnitVO> GetUnitsInInventory() => [.. model.UnitsByDefinitionId.Values];

    public long GetRequiredCardsAmountForNextLevel(UnitRarity rarity, int unitLevel) => economy.GetDefinitionForLevelAndRarity(unitLevel + 1, rarity).CardCosts;
    public long GetRequiredGoldAmountForNextLevel(UnitRarity rarity, int unitLevel) => economy.GetDefinitionForLevelAndRarity(unitLevel + 1, rarity).GoldCosts;

    public long GetRequiredCardsAmountForNextLevel(UnitDefinition definition) =>
        GetUnit(definition) is { } unit ? GetRequiredCardsAmountForNextLevel(definition.Rarity, unit.Level) : 1;

    public UnitEconomyDefinition? GetEconomyDefinition(UnitRarity rarity) =>
        definitions.GetAll<UnitEconomyDefinition>().FirstOrDefault(definition => definition.Rarity == rarity);

    public Fix64 GetCriticalDamageAmount()
    {
        // Sum in decimals: float errors could push the sum above a whole percent, which would then be rounded up.
        var factor = (decimal)GlobalBattleConfig.MinBaseCriticalHitFactor;
        foreach (var unit in model.UnitsByDefinitionId.Values)
            factor += (decimal)GetCriticalDamage(unit.Definition.Rarity, unit.Level);

        // Whole percents, as displayed.
        return (Fix64)(double)(Math.Ceiling(factor * 100) / 100);
    }

    public float? GetCriticalDamageFactorIncreaseStep(UnitRarity rarity, int unitLevel)
    {
        var now = GetCriticalDamage(rarity, unitLevel);
        var next = GetCriticalDamage(rarity, unitLevel + 1);
        return Maths.Approximately(now, next) ? null : next - now;
    }

    public List<UnitDefinition> GetUnlockedUnits()
    {
        var arena = arenaLadder.GetMaxProgressArena();
        return [.. definitions.GetAll<UnitDefinition>()
            .Where(unit => unit.IsInitialUnit || arena.Level >= arenaLadder.GetDefinitionForArena(unit.ArenaUnlockId).Level)];
    }

    public List<UnitDefinition> GetUnlockedUnits(UnitRarity rarity) => GetUnlockedUnits().FindAll(unit => unit.Rarity == rarity);

    float GetCriticalDamage(UnitRarity rarity, int unitLevel) => economy.GetDefinitionForLevelAndRarity(unitLevel, rarity).CriticalDamageFactorIncrease;
}
