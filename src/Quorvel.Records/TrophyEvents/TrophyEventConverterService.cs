using Quorvel.Data;

namespace Quorvel.Records;

public sealed class TrophyEventConverterService(IGameDefinitionDataProvider definitions, RewardConverterService rewards)
    : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<TrophyEventDefinitionDto>(Convert);

    public TrophyEventDefinition Convert(TrophyEventDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<TrophyEventDefinition>(record.Id!);
        definition.Update(
            record.UnlockTrophyAmount,
            record.Duration,
            record.WaitTime,
            definitions.GetOrCreate<ResourceDefinition>(record.RequiredResourceType!),
            record.RewardTiers.ConvertAll(tier => new RewardTier(tier.RequiredResourceAmount, rewards.GetConvertedRewards(tier.Rewards))));
        return definition;
    }
}
