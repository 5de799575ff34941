using Quorvel.Data;

namespace Quorvel.Records;

public sealed class VideoRewardConverterService(IGameDefinitionDataProvider definitions, RewardConverterService rewards)
    : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<VideoRewardDefinitionDto>(Convert);

    public VideoRewardDefinition Convert(VideoRewardDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<VideoRewardDefinition>(record.DefinitionId!);
        definition.Placement = record.Placement ?? "";
        definition.MaxPlacementsPerDay = record.MaxPerDay;
        definition.Rewards = rewards.GetConvertedRewards(record.Rewards);
        return definition;
    }

    public PlacementTrackerVO Convert(PlacementTrackerDto record) =>
        new(definitions.GetOrCreate<VideoRewardDefinition>(record.VideoRewardDefinitionId!), record.Placement ?? "")
        {
            RewardsClaimed = record.RewardsClaimed,
            ExpirationDate = record.ExpirationDate,
        };
}
