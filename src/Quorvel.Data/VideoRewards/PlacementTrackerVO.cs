using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>How often a placement's reward was claimed on its current day.</summary>
public sealed class PlacementTrackerVO(VideoRewardDefinition definition, string placement)
    : ValueObjectWithDefinition<VideoRewardDefinition>(definition), ISeedProvider
{
    public string Placement { get; } = placement;
    public int RewardsClaimed { get; set; }

    /// <summary>When the day ends; <see cref="DateTime.MinValue"/> for a new tracker.</summary>
    public DateTime ExpirationDate { get; set; }

    public int RewardsRemaining => Definition.MaxPlacementsPerDay - RewardsClaimed;

    /// <summary>All claims of one day draw the same rewards.</summary>
    public long GetRandomSeed() => ExpirationDate == DateTime.MinValue ? 0 : new TimestampSeedProvider(ExpirationDate).GetRandomSeed();
}
