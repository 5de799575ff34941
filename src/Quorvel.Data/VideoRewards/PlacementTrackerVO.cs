using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>How often the reward of a placement has been claimed on its current day.</summary>
public sealed class PlacementTrackerVO(VideoRewardDefinition definition, string placement)
    : ValueObjectWithDefinition<VideoRewardDefinition>(definition), ISeedProvider
{
    public string Placement { get; } = placement;
    public int RewardsClaimed { get; set; }

    /// <summary>The end of the day; <see cref="DateTime.MinValue"/> for a new tracker.</summary>
    public DateTime ExpirationDate { get; set; }

    public int RewardsRemaining => Definition.MaxPlacementsPerDay - RewardsClaimed;

    /// <summary>All claims on the same day draw the same rewards.</summary>
    public long GetRandomSeed() => ExpirationDate == DateTime.MinValue ? 0 : new TimestampSeedProvider(ExpirationDate).GetRandomSeed();
}
