using Quorvel.Data;

namespace Quorvel.Records;

public sealed class LimitConverterService(IGameDefinitionDataProvider definitions) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<DynamicLimitDefinitionDto>(Convert);

    public DynamicLimitDefinition Convert(DynamicLimitDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<DynamicLimitDefinition>(record.DefinitionId!);
        definition.InitialMax = record.Max;
        definition.InitialMin = record.Min;
        return definition;
    }

    /// <summary>The player's own limits.</summary>
    public static List<DynamicLimit> Convert(DynamicLimitsDto record) =>
        record.Limits.ConvertAll(limit => new DynamicLimit(limit.Type, limit.Max, limit.Min));
}
