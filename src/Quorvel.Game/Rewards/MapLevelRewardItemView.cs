using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Rewards;

/// <summary>One reward of a level, in a row of its own.</summary>
public sealed class MapLevelRewardItemView : Component
{
    [Authored] RewardView rewardView = null!;
    [Authored] SceneObject newTagIcon = null!;

    public void SetView(IReward reward, bool isNew)
    {
        rewardView.SetReward(reward);
        newTagIcon.SetActive(isNew);
    }
}
