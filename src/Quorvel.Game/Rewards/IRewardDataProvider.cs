using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Rewards;

/// <summary>Provides information about rewards, and draws random ones.</summary>
public interface IRewardDataProvider
{
    /// <summary>null for rewards that are only displayed, never granted.</summary>
    IRewardHandler? GetRewardHandler(Type rewardType);

    string? GetNameTranslation(IReward reward);
    string? GetDescriptionTranslation(IReward reward);

    /// <summary>The icon of the first container among the rewards, or else of the first random reward.</summary>
    string? GetRewardIconPath(IReadOnlyList<IReward>? rewards);

    /// <summary>Resolves a container or random reward to its contents. The result is deterministic: the same seed provider always yields the same rewards.</summary>
    PickedRewardResult PickRewards(IReward reward, ISeedProvider? seedProvider);

    /// <summary>The current rewards without an equal counterpart among the previous ones.</summary>
    List<IReward> CalculateDifference(IReadOnlyList<IReward?> current, IReadOnlyList<IReward?> previous);

    /// <summary>Merges equal rewards and adds up their chances.</summary>
    List<(IReward Reward, int Chance)> MergeRewardsWithChancesForDisplay(IReadOnlyList<(IReward Reward, int Chance)> source);

    /// <summary>Replaces containers with their contents, recursively.</summary>
    List<IReward> Unpack(IReadOnlyList<IReward> rewards);

    /// <summary>Merges the rewards of each resource, followed by all others.</summary>
    List<IReward> GetSummarizedRewards(IReadOnlyList<IReward> rewards);
}

/// <param name="MergedSeed">null if the reward was not drawn at random.</param>
public sealed record PickedReward(IReward Reward, MergedSeed? MergedSeed);

public sealed record PickedRewardResult(List<PickedReward> PickedRewards)
{
    public List<IReward> GetRewards() => PickedRewards.ConvertAll(picked => picked.Reward);
}
