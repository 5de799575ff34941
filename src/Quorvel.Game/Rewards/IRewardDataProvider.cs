using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Rewards;

/// <summary>Answers questions about rewards, and draws the random ones.</summary>
public interface IRewardDataProvider
{
    /// <summary>Nothing for rewards that are only shown, never granted.</summary>
    IRewardHandler? GetRewardHandler(Type rewardType);

    string? GetNameTranslation(IReward reward);
    string? GetDescriptionTranslation(IReward reward);

    /// <summary>The art of the first container among the rewards, else of the first random one.</summary>
    string? GetRewardIconPath(IReadOnlyList<IReward>? rewards);

    /// <summary>What the player gets for a reward that holds others or leaves the choice to luck. The same source always draws the same.</summary>
    PickedRewardResult PickRewards(IReward reward, ISeedProvider? seedProvider);

    /// <summary>The rewards that were not there before.</summary>
    List<IReward> CalculateDifference(IReadOnlyList<IReward?> current, IReadOnlyList<IReward?> previous);

    /// <summary>Equal rewards become one, with their chances added up.</summary>
    List<(IReward Reward, int Chance)> MergeRewardsWithChancesForDisplay(IReadOnlyList<(IReward Reward, int Chance)> source);

    /// <summary>Containers give way to what is in them.</summary>
    List<IReward> Unpack(IReadOnlyList<IReward> rewards);

    /// <summary>One reward for each resource, then all others.</summary>
    List<IReward> GetSummarizedRewards(IReadOnlyList<IReward> rewards);
}

/// <param name="MergedSeed">None for a reward that needed no luck.</param>
public sealed record PickedReward(IReward Reward, MergedSeed? MergedSeed);

public sealed record PickedRewardResult(List<PickedReward> PickedRewards)
{
    public List<IReward> GetRewards() => PickedRewards.ConvertAll(picked => picked.Reward);
}
