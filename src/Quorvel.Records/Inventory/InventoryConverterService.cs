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

    /// <summary>What only a player's inventory defines is as good as what the game design does.</summary>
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
                // The entry only names the spell: what it does comes with the game design.
                return definitions.GetOrCreate<SpellDefinition>(spell.Id!);
            default:
                CoreLogger.Error(LoggerGame.Game_Definitions, $"Could not parse inventory entry with type {record.GetType()}");
                return null;
        }
    }
}
