using Quorvel.Data;

namespace Quorvel.Records;

public sealed class ArenaConverterService(
    IGameDefinitionDataProvider definitions,
    ResourcesConverterService resources,
    RewardConverterService rewards) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<ArenaDefinitionDto>(Convert);

    public ArenaDefinition Convert(ArenaDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<ArenaDefinition>(record.Id!);
        definition.Update(
            record.Name ?? "",
            record.Level,
            resources.Convert(record.WinResources),
            resources.Convert(record.LossResources),
            Convert(record.GarrisonData!));
        return definition;
    }

    Data.GarrisonData Convert(GarrisonData record)
    {
        var production = new GarrisonProductionVO(record.ProductionData!.ProductionTime);
        foreach (var line in record.ProductionData.Productions)
        {
            if (line.Reward is { } packed && rewards.ConvertReward(DataMapper.Unpack(packed)) is { } reward)
                production.Add(new GarrisonProductionVO.RewardProductionVO(reward, line.GenerationRate, line.DropChance));
        }

        return new Data.GarrisonData(production, record.UnitIds.ConvertAll(definitions.GetOrCreate<UnitDefinition>));
    }
}
