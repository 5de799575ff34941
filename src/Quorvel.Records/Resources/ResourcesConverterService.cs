using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Records;

/// <summary>Resources and their amounts, which are also costs, prizes and what lies in the inventory.</summary>
public sealed class ResourcesConverterService(IGameDefinitionDataProvider definitions) : IDefinitionConverterProvider
{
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

    /// <summary>Nothing for a record that describes no trait.</summary>
    public ITrait? ConvertTrait(NakamaDto record)
    {
        switch (record)
        {
            case CappingTraitDto capping:
                return new CappingTrait(capping.Min, capping.Max);
            case RegeneratingTraitDto regenerating:
                return new RegeneratingTrait(
                    regenerating.Max, (long)regenerating.AmountPerUnit, regenerating.IsReset, regenerating.Duration);
            case CronRegeneratingTraitDto scheduled:
                return new CronRegeneratingTrait(scheduled.Max, (long)scheduled.AmountPerUnit, scheduled.Cron ?? "");
            case ConversionTraitDto conversion:
                return new ConversionTrait(conversion.Resource ?? "");
            case TradingTraitDto trading:
                return new TradingTrait(trading.ExchangeRate);
            case DynamicLimitTraitDto limited:
                return new DynamicLimitTrait(definitions.GetOrCreate<DynamicLimitDefinition>(limited.DefinitionId!));
            case NotSmallerZeroTraitDto:
                return new NotSmallerZeroTrait();
            case PremiumTraitDto:
                return new PremiumTrait();
            case LadderResourceTraitDto ladders:
                return new LadderResourceTrait([.. ladders.LadderIds]);
            case UnitCardResourceTraitDto card:
                return new UnitCardResourceTrait(definitions.GetOrCreate<UnitDefinition>(card.UnitDefinitionId!));
            default:
                CoreLogger.Warning(LoggerGame.Game_Definitions, $"Could not parse trait with type {record.GetType()}");
                return null;
        }
    }

    /// <summary>What the traits of one entry of a player remember.</summary>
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
