using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Records;

/// <summary>Converts units and the costs of their upgrades.</summary>
public sealed class UnitConverterService(IGameDefinitionDataProvider definitions) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters)
    {
        converters.Set<UnitEconomyDefinitionDto>(Convert);
        converters.Set<UnitDefinitionDto>(Convert);
    }

    public UnitDefinition Convert(UnitDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<UnitDefinition>(record.Id!);
        definition.Update(
            record.UnitType,
            record.Rarity,
            record.Target,
            record.Faction ?? "",
            record.ArenaUnlock ?? "",
            record.IsInitialUnit,
            definitions.GetOrCreate<ResourceDefinition>(record.UpgradeResource!),
            record.CardLevels.ConvertAll(level =>
                new UnitCardLevelData(level.CardLevel, level.Morale, level.Variables.ConvertGameDesignVariableAsFix64())),
            [.. record.ManaPowerUps.Select(Convert).OrderBy(level => level.Index)],
            [.. record.MergeRanks.Select(Convert).OrderBy(rank => rank.Index)]);
        return definition;
    }

    /// <summary>Keeps the order of the levels in the record.</summary>
    public UnitEconomyDefinition Convert(UnitEconomyDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<UnitEconomyDefinition>(record.Id!);
        definition.Update(record.Rarity, record.CardLevels.ConvertAll(level => new UnitEconomyCardLevelDefinition(
            level.CardLevel, level.CardCosts, level.GoldCosts, level.CrystalCosts, level.CriticalDamageFactorIncrease)));
        return definition;
    }

    static ModifiersData Convert(UnitManaPowerUpDefinitionDto record) => new(
        record.ManaPowerUpLevel,
        Convert(record.Modifiers),
        record.DisplayData is { Key: { Length: > 0 } key, Value: var value } ? new UnitPowerUpLevelDisplayData(key, value) : null);

    static ModifiersData Convert(UnitMergeRankDefinitionDto record) => new(record.MergeRank, Convert(record.Modifiers));

    static Dictionary<string, ModifierData> Convert(List<UnitVariableModifierDefinitionDto> records) =>
        records.ToDictionary(modifier => modifier.Name!, modifier => new ModifierData((Fix64)modifier.Value, modifier.Operation));
}

public sealed class UnitCardResourceTraitConverter(IGameDefinitionDataProvider definitions) : ITraitConverter
{
    public void ProvideConverters(Dictionary<Type, TraitConverter> converters) => converters.Set<UnitCardResourceTraitDto>(
        record => new UnitCardResourceTrait(definitions.GetOrCreate<UnitDefinition>(record.UnitDefinitionId!)));
}
