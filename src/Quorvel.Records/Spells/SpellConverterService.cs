using Quorvel.Data;

namespace Quorvel.Records;

public sealed class SpellConverterService(IGameDefinitionDataProvider definitions, ResourcesConverterService resources)
    : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<SpellDefinitionDto>(Convert);

    public SpellDefinition Convert(SpellDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<SpellDefinition>(record.Id!);
        definition.Update(
            record.Rarity,
            record.Cooldown,
            record.UnlockWave,
            record.IsBossPhaseOnly,
            record.UnlockTrophies,
            record.InitialStock,
            record.Variables.ConvertGameDesignVariableAsFix64(),
            Convert(record.Recipe!));
        return definition;
    }

    public RecipeComponent Convert(RecipeComponentDto record) => new(record.Duration, resources.Convert(record.Costs));
}
