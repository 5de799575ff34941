using Quorvel.Data;

namespace Quorvel.Debug;

[DebugCategory("Resources Cheat - Reward")]
public sealed class DebugCheatRewardOptions : DebugCustomOptions<DebugCheatRewardOptions>
{
    [DebugEntry("Reward ID", 1)]
    public string RewardId { get; set; } = "";

    [DebugEntry("Grant", 2)]
    public void Unlock()
    {
        var reward = Get<IGameDefinitionDataProvider>().GetOrCreate<RewardDefinition>(RewardId).GetReward()
            ?? throw new NotNowException($"there is no reward '{RewardId}'");
        Get<IRewardService>().GainRewards([reward], seedProvider: null, flyingResources: null);
        TellServer("reward", ("reward-id", RewardId));
    }
}
