using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Grants rewards. Each answer lists what the player really received.</summary>
public interface IRewardService
{
    /// <param name="seedProvider">What the reward comes from: the same source always draws the same picks.</param>
    List<IReward> GainReward(IReward reward, ISeedProvider? seedProvider, ResourceUpdateSource source, FlyingResourceOrigin? flyingResources);

    /// <inheritdoc cref="GainReward"/>
    List<IReward> GainRewards(IReadOnlyList<IReward> rewards, ISeedProvider? seedProvider, FlyingResourceOrigin? flyingResources);
}
