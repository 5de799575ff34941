using Quorvel.Data;

namespace Quorvel.Records;

public sealed class KitchenStageConverterService(IGameDefinitionDataProvider definitions) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<KitchenStageDefinitionDto>(Convert);

    public KitchenStageDefinition Convert(KitchenStageDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<KitchenStageDefinition>(record.Id!);
        definition.Update(record.TrophiesUnlock);
        return definition;
    }
}
