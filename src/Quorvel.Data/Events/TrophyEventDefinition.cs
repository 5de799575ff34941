using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>The recurring event that counts all trophies won.</summary>
public sealed class TrophyEventDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    /// <summary>There is only one such event, which recurs.</summary>
    public const string Id = "trophy_event";

    public long UnlockTrophyAmount { get; private set; }
    public TimeSpan Duration { get; private set; }

    /// <summary>From the end of one event to the earliest start of the next.</summary>
    public TimeSpan WaitTime { get; private set; }

    /// <summary>Null until the event's own record has been loaded.</summary>
    public ResourceDefinition? RequiredResourceType { get; private set; }

    public IReadOnlyList<RewardTier> RewardTiers { get; private set; } = [];

    /// <summary>The highest tier reached with that progress.</summary>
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

    /// <summary>The same for every event, so a tier always draws the same rewards.</summary>
    public long GetRandomSeed() => RequiredResourceAmount;
}
