using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Rewards;

/// <summary>Grants rewards through the handler of their type.</summary>
public sealed class RewardService(IRewardDataProvider rewardData) : IRewardService
{
    readonly LocalLogger logger = new(LoggerGame.Game_Rewards);

    public List<IReward> GainReward(
        IReward reward, ISeedProvider? seedProvider, ResourceUpdateSource source, FlyingResourceOrigin? flyingResources)
    {
        // Rewards without a handler only announce content that unlocks by itself.
        if (rewardData.GetRewardHandler(reward.GetType()) is not { } handler)
            return [];

        logger.Log(
            $"Reward Handler - Gain Reward: \"{reward.GetRewardId()}\" (Translated name: \"{handler.GetNameTranslation(reward)}\")");
        return handler.Handle(reward, seedProvider, source, flyingResources);
    }

    public List<IReward> GainRewards(IReadOnlyList<IReward> rewards, ISeedProvider? seedProvider, FlyingResourceOrigin? flyingResources) =>
        [.. rewards.SelectMany(reward => GainReward(reward, seedProvider, ResourceUpdateSource.Undefined, flyingResources))];
}
