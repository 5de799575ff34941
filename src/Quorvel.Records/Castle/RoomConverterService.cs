using Quorvel.Data;

namespace Quorvel.Records;

public sealed class RoomConverterService(IGameDefinitionDataProvider definitions, ResourcesConverterService resources)
    : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<RoomDefinitionDto>(Convert);

    public RoomDefinition Convert(RoomDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<RoomDefinition>(record.Id!);
        definition.Update([.. record.Levels.OrderBy(level => level.Level).Select(Convert)]);
        return definition;
    }

    RoomLevelData Convert(RoomLevelDto record) => new(
        record.Level,
        record.RequiredTrophyAmount,
        record.UpgradeDuration,
        resources.Convert(record.UpgradeCosts),
        record.RoomAssetId ?? "",
        record.AccessoriesAssetId ?? "",
        record.Variables.ConvertGameDesignVariableAsFloat());
}
