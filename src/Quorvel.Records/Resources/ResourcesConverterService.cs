using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Records;

/// <summary>Converts a record to the trait that it describes.</summary>
public delegate ITrait TraitConverter(NakamaDto record);

/// <summary>Provides the converters for the traits of one feature.</summary>
public interface ITraitConverter
{
    void ProvideConverters(Dictionary<Type, TraitConverter> converters);
}

public static class TraitConverters
{
    /// <summary>If there are several converters for a type of record, the last one is used, so that a feature can replace the common ones.</summary>
    public static void Set<TRecord>(this Dictionary<Type, TraitConverter> converters, Func<TRecord, ITrait> convert)
        where TRecord : NakamaDto => converters[typeof(TRecord)] = record => convert((TRecord)record);
}

/// <summary>Converts resources and their amounts, which are also used as costs, rewards and inventory entries.</summary>
public sealed class ResourcesConverterService : IDefinitionConverterProvider
{
    readonly IGameDefinitionDataProvider definitions;
    readonly Dictionary<Type, TraitConverter> traitConvertFunctions = [];

    public ResourcesConverterService(IGameDefinitionDataProvider definitions, IReadOnlyList<ITraitConverter> traitConverters)
    {
        this.definitions = definitions;
        traitConvertFunctions.Set<CappingTraitDto>(record => new CappingTrait(record.Min, record.Max));
        traitConvertFunctions.Set<RegeneratingTraitDto>(record =>
            new RegeneratingTrait(record.Max, (long)record.AmountPerUnit, record.IsReset, record.Duration));
        traitConvertFunctions.Set<ConversionTraitDto>(record => new ConversionTrait(record.Resource ?? ""));
        traitConvertFunctions.Set<TradingTraitDto>(record => new TradingTrait(record.ExchangeRate));
        traitConvertFunctions.Set<DynamicLimitTraitDto>(record =>
            new DynamicLimitTrait(definitions.GetOrCreate<DynamicLimitDefinition>(record.DefinitionId!)));
        traitConvertFunctions.Set<CronRegeneratingTraitDto>(record =>
            new CronRegeneratingTrait(record.Max, (long)record.AmountPerUnit, record.Cron ?? ""));
        traitConvertFunctions.Set<NotSmallerZeroTraitDto>(_ => new NotSmallerZeroTrait());
        traitConvertFunctions.Set<PremiumTraitDto>(_ => new PremiumTrait());
        foreach (var converter in traitConverters)
            converter.ProvideConverters(traitConvertFunctions);
    }

    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<ResourceDefinitionDto>(Convert);

    public ResourceDefinition Convert(ResourceDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<ResourceDefinition>(record.Id!);
        definition.ResourceType = record.ResourceType ?? "";
        definition.Traits = ConvertTraits(record.Traits);
        return definition;
    }

    public ResourceVO Convert(ResourceDto record) => new(definitions.GetOrCreate<ResourceDefinition>(record.DefinitionId!), record.Amount);

    public List<ResourceVO> Convert(List<ResourceDto> records) => records.ConvertAll(Convert);

    public List<ITrait> ConvertTraits(IEnumerable<PackedDto> records) =>
        [.. DataMapper.Unpack(records).Select(ConvertTrait).OfType<ITrait>()];

    /// <summary>Returns null if the record doesn't describe a trait.</summary>
    public ITrait? ConvertTrait(NakamaDto record)
    {
        if (traitConvertFunctions.TryGetValue(record.GetType(), out var convert))
            return convert(record);
        CoreLogger.Warning(LoggerGame.Game_Definitions, $"Could not parse trait with type {record.GetType()}");
        return null;
    }

    /// <summary>The trait data of one of the player's entries.</summary>
    public static List<ITraitData> ConvertTraitData(IEnumerable<PackedDto> records) =>
        [.. DataMapper.Unpack(records).Select(ConvertTraitData)];

    static ITraitData ConvertTraitData(NakamaDto record) => record switch
    {
        RegeneratingTraitDataDto regenerating => new RegeneratingTraitData { LastUpdate = regenerating.LastUpdate },
        CronRegeneratingTraitDataDto scheduled => new CronRegeneratingTraitData
        {
            LastUpdate = scheduled.LastUpdate,
            NextUpdate = scheduled.NextUpdate,
        },
        _ => new EmptyTraitData(),
    };
}
