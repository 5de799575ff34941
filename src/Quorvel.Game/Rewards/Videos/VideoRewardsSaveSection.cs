using Quorvel.Data;
using Quorvel.Offline;

namespace Quorvel.Videos;

sealed class VideoRewardsSaveSection(VideoRewardService videos, IGameDefinitionDataProvider definitions) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.VideoRewards;

    public void Gather(OfflineSavegame savegame) => savegame.videoRewardPlacements =
        [.. videos.GetPlacementTrackers().Select(tracker => new OfflineSavegame.VideoPlacementTracker
        {
            Placement = tracker.Placement,
            DefinitionId = tracker.Definition.DefinitionId,
            RewardsClaimed = tracker.RewardsClaimed,
            ExpirationDateTicks = tracker.ExpirationDate.Ticks,
        })];

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration) => restoration.Each(savegame.videoRewardPlacements, saved =>
    {
        if (restoration.Find<VideoRewardDefinition>(definitions, saved.DefinitionId) is { } definition)
            videos.AddPlacementTracker(new(definition, saved.Placement ?? definition.Placement)
            {
                RewardsClaimed = saved.RewardsClaimed,
                ExpirationDate = new(saved.ExpirationDateTicks, DateTimeKind.Utc),
            });
    });
}
