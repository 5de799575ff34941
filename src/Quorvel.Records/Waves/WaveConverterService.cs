using Quorvel.Data;

namespace Quorvel.Records;

public sealed class WaveConverterService(IGameDefinitionDataProvider definitions) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<WaveDefinitionDto>(Convert);

    public WaveDefinition Convert(WaveDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<WaveDefinition>(record.Id!);
        definition.Update(
            record.WaveIndex,
            record.Duration,
            record.BaseMana,
            record.BossBaseHitPoints,
            record.Bosses,
            record.FrenzyModeRequiredKills,
            record.Increments.ConvertAll(Convert));
        return definition;
    }

    WaveIncrement Convert(WaveIncrementDto record) => new(
        record.Increment,
        string.IsNullOrEmpty(record.OriginalSpawnId) ? null : definitions.GetOrCreate<MonsterDefinition>(record.OriginalSpawnId),
        record.MonsterBaseHitPoints,
        record.IsFrenzyMode);
}
