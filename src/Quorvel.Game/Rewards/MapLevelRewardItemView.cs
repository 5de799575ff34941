using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Rewards;

/// <summary>A level's reward in a list.</summary>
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
