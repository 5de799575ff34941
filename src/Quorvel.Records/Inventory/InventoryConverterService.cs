using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Records;

public sealed class InventoryConverterService(
    IGameDefinitionDataProvider definitions,
    ResourcesConverterService resources,
    RewardConverterService rewards) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<InventoryItemDefinitionDto>(Convert);

    public InventoryItemDefinition Convert(InventoryItemDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<InventoryItemDefinition>(record.DefinitionId!);
        definition.Rewards = rewards.GetConvertedRewards(record.Rewards);
        return definition;
    }

    public InventoryEntryVO Convert(InventoryEntryDto record) => new(
        record.Definition is { } packed ? ConvertDefinition(DataMapper.Unpack(packed)) : null,
        ResourcesConverterService.ConvertTraitData(record.Traits),
        record.Amount);

    /// <summary>A definition that only a player's inventory describes is as valid as those of the game design.</summary>
    static GameDesignDefinition Described(GameDesignDefinition definition)
    {
        definition.IsDescribed = true;
        return definition;
    }

    GameDesignDefinition? ConvertDefinition(NakamaDto? record)
    {
        switch (record)
        {
            case null:
                return null;
            case ResourceDefinitionDto resource:
                return Described(resources.Convert(resource));
            case InventoryItemDefinitionDto item:
                return Described(Convert(item));
            case SpellDefinitionDto spell:
                // The entry only refers to the spell, which is described by the game design.
                return definitions.GetOrCreate<SpellDefinition>(spell.Id!);
            default:
                CoreLogger.Error(LoggerGame.Game_Definitions, $"Could not parse inventory entry with type {record.GetType()}");
                return null;
        }
    }
}
