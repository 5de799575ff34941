using Quorvel.Engine;

namespace Quorvel.Leaderboards;

/// <summary>The rewards by leaderboard rank.</summary>
public sealed class LeaderboardRewardsData : ConfigAsset
{
    const int LastRank = 100;

    [Authored] List<Entry> entries = [];
    [Authored] string commonRewardId = "";

    [AuthoredType("LeaderboardReward")]
    public sealed class Entry
    {
        [Authored] public int MaxRank { get; private set; }
        [Authored] public string RewardId { get; private set; } = "";
    }

    /// <returns>null for ranks below the leaderboard's end.</returns>
    public string? GetRewardIdForRank(long rank) => GetRanges().FirstOrDefault(range => range.Start <= rank && rank <= range.End).RewardId;

    /// <summary>All ranks of the leaderboard in order, without gaps.</summary>
    public IEnumerable<(int Start, int End, string RewardId)> GetRanges()
    {
        var start = 1;
        foreach (var entry in entries)
        {
            yield return (start, entry.MaxRank, entry.RewardId);
            start = entry.MaxRank + 1;
            if (start > LastRank)
                yield break;
        }

        yield return (start, LastRank, commonRewardId);
    }
}
