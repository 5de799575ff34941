using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Leaderboards;

public sealed class LeaderboardRewardsPopupPresenter : UiPresenter
{
    [Authored] RectTransform content = null!;
    [Authored] RowList ranges = null!;

    [Inject] readonly LeaderboardRewardsData rewardsData = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;

    protected override void OnOpening()
    {
        ranges.Show<LeaderboardRewardsRankRangeView, (int Start, int End, string RewardId)>(
            [.. rewardsData.GetRanges()],
            (row, range) => row.Show(range.Start, range.End, definitions.Get<RewardDefinition>(range.RewardId).GetReward()!));
        Layout.Rebuild(content);
    }
}

/// <summary>The reward for a range of ranks.</summary>
public sealed class LeaderboardRewardsRankRangeView : Component
{
    /// <summary>The colours of the ranks with a medal.</summary>
    [Authored] List<Color> rankColors = [];
    [Authored(From = Search.Self)] Image background = null!;
    [Authored] Text rankText = null!;
    [Authored] ImageStateSelector medal = null!;
    [Authored] RowList rewards = null!;

    public void Show(int start, int end, IReward reward)
    {
        rankText.Content = start == end
            ? start.ToString(CultureInfo.InvariantCulture)
            : string.Create(CultureInfo.InvariantCulture, $"{start}-{end}");
        var hasMedal = start <= medal.AvailableStates;
        medal.Owner.SetActive(hasMedal);
        if (hasMedal)
            medal.SetState(start - 1);
        background.Color = hasMedal ? rankColors[start - 1] : Color.White;

        // Show a chest's contents instead of the chest.
        rewards.Show<CollectableView, IReward>(reward is LootContainerReward container ? container.GetRewards() : [reward], (card, item) => card.ShowReward(item));
    }
}
