using Quorvel.Data;

namespace Quorvel.Records;

public sealed class PowerUpConverterService(IGameDefinitionDataProvider definitions) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<PowerUpDefinitionDto>(Convert);

    public PowerUpDefinition Convert(PowerUpDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<PowerUpDefinition>(record.Id!);
        definition.Update(record.TrophiesUnlock, record.UnlockWave, record.IsTemporary, record.IsPvE, [.. record.Levels
            .OrderBy(level => level.Level)
            .Select(level => new PowerUpLevel(level.Level, level.Variables.ConvertGameDesignVariableAsFix64()))]);
        return definition;
    }
}
