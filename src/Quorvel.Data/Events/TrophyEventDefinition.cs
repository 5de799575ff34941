using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>The recurring event in which every trophy won counts.</summary>
public sealed class TrophyEventDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    /// <summary>There is one race, which comes again and again.</summary>
    public const string Id = "trophy_event";

    public long UnlockTrophyAmount { get; private set; }
    public TimeSpan Duration { get; private set; }

    /// <summary>From the end of one event to the earliest start of the next.</summary>
    public TimeSpan WaitTime { get; private set; }

    /// <summary>None before the event's own record arrived.</summary>
    public ResourceDefinition? RequiredResourceType { get; private set; }

    public IReadOnlyList<RewardTier> RewardTiers { get; private set; } = [];

    /// <summary>The best one that so many trophies reach.</summary>
    public RewardTier? GetRewardTier(long progress) =>
        RewardTiers.Where(tier => tier.RequiredResourceAmount <= progress).MaxBy(tier => tier.RequiredResourceAmount);

    public void Update(
        long unlockTrophyAmount,
        TimeSpan duration,
        TimeSpan waitTime,
        ResourceDefinition requiredResourceType,
        IReadOnlyList<RewardTier> rewardTiers)
    {
        UnlockTrophyAmount = unlockTrophyAmount;
        Duration = duration;
        WaitTime = waitTime;
        RequiredResourceType = requiredResourceType;
        RewardTiers = rewardTiers;
    }
}

public sealed class RewardTier(long requiredResourceAmount, IReadOnlyList<IReward> rewards) : ISeedProvider
{
    public long RequiredResourceAmount { get; } = requiredResourceAmount;
    public IReadOnlyList<IReward> Rewards { get; } = rewards;

    /// <summary>A tier draws the same rewards at every event.</summary>
    public long GetRandomSeed() => RequiredResourceAmount;
}
