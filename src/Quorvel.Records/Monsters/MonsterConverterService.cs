using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Records;

public sealed class MonsterConverterService(IGameDefinitionDataProvider definitions) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<MonsterDefinitionDto>(Convert);

    public MonsterDefinition Convert(MonsterDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<MonsterDefinition>(record.Id!);
        definition.Update(
            record.Category,
            (Fix64)record.HitPointFactor,
            (Fix64)record.SpeedFactor,
            (Fix64)record.ManaFactor,
            record.Experience,
            record.Variables.ConvertGameDesignVariableAsFix64());
        return definition;
    }
}
