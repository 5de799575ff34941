using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Grants rewards. The results list what the player actually received.</summary>
public interface IRewardService
{
    /// <param name="seedProvider">The source of the reward. The same source always draws the same random rewards.</param>
    List<IReward> GainReward(IReward reward, ISeedProvider? seedProvider, ResourceUpdateSource source, FlyingResourceOrigin? flyingResources);

    /// <inheritdoc cref="GainReward"/>
    List<IReward> GainRewards(IReadOnlyList<IReward> rewards, ISeedProvider? seedProvider, FlyingResourceOrigin? flyingResources);
}
