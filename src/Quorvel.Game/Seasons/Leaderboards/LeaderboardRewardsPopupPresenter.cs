using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Leaderboards;

/// <summary>Which ranks get which reward.</summary>
public sealed class LeaderboardRewardsData : ConfigAsset
{
    [Authored] List<Entry> entries = [];
    [Authored] string commonRewardId = "";

    [AuthoredType("LeaderboardReward")]
    public sealed class Entry
    {
        [Authored] public int MaxRank { get; private set; }
        [Authored] public string RewardId { get; private set; } = "";
    }

    /// <summary>From the first rank to the last one, without gaps.</summary>
    public IEnumerable<(int Start, int End, string RewardId)> GetRanges(int maxRank)
    {
        var start = 1;
        foreach (var entry in entries)
        {
            yield return (start, entry.MaxRank, entry.RewardId);
            start = entry.MaxRank + 1;
            if (start > maxRank)
                yield break;
        }

        yield return (start, maxRank, commonRewardId);
    }
}

public sealed class LeaderboardRewardsPopupPresenter : UiPresenter
{
    const int MaxRank = 100;

    [Authored] LeaderboardRewardsData rewardsData = null!;
    [Authored] RectTransform content = null!;
    [Authored] RowList ranges = null!;

    [Inject] readonly IGameDefinitionDataProvider definitions = null!;

    protected override void OnOpening()
    {
        ranges.Show<LeaderboardRewardsRankRangeView, (int Start, int End, string RewardId)>(
            [.. rewardsData.GetRanges(MaxRank)],
            (row, range) => row.Show(range.Start, range.End, definitions.Get<RewardDefinition>(range.RewardId).GetReward()!));
        Layout.Rebuild(content);
    }
}

/// <summary>What a rank, or several in a row, is worth.</summary>
public sealed class LeaderboardRewardsRankRangeView : Component
{
    [Authored] Text rankText = null!;
    [Authored] ImageStateSelector medal = null!;
    [Authored] RowList rewards = null!;

    public void Show(int start, int end, IReward reward)
    {
        rankText.Content = start == end
            ? start.ToString(CultureInfo.InvariantCulture)
            : string.Create(CultureInfo.InvariantCulture, $"{start}-{end}");
        medal.Owner.SetActive(start <= medal.AvailableStates);
        if (start <= medal.AvailableStates)
            medal.SetState(start - 1);

        // A basket is shown as what lies in it.
        rewards.Show<CollectableView, IReward>(reward is LootContainerReward container ? container.GetRewards() : [reward], (card, item) => card.ShowReward(item));
    }
}
