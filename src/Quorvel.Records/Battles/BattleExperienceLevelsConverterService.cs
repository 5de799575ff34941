using Quorvel.Data;

namespace Quorvel.Records;

public sealed class BattleExperienceLevelsConverterService(IGameDefinitionDataProvider definitions) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<BattleExperienceLevelsDto>(Convert);

    /// <summary>Keeps the order of the levels in the record.</summary>
    public BattleExperienceLevelsDefinition Convert(BattleExperienceLevelsDto record)
    {
        var definition = definitions.GetOrCreate<BattleExperienceLevelsDefinition>(record.Id!);
        definition.Update(record.Levels.ConvertAll(level => new BattleExperienceLevelDefinition(level.AbsoluteExperience)));
        return definition;
    }
}
