using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Leaderboards;

/// <summary>Fills up a leaderboard with made-up players.</summary>
public sealed class FakeRankingDataEnhancer(FakeRankingData data, IconFactory icons)
{
    const int ListedPlayers = 100;

    /// <returns>The given ranking, modified.</returns>
    public RankingPlayersVO EnhanceRankingWithFakeData(RankingPlayersVO ranking)
    {
        var fakes = GetFakeRankingOfType(ranking.RankingType);
        var real = ranking.Top100;
        var own = ranking.PlayerPosition!;
        var lowest = real.Count == 0 ? long.MaxValue : real.Min(entry => entry.Score);
        var highest = real.Count == 0 ? long.MinValue : real.Max(entry => entry.Score);
        if (fakes[0].Score < lowest)
        {
            var count = real.Count;
            real.AddRange(fakes.Take(ListedPlayers - count));
            Number(real, count);
        }
        else if (fakes[^1].Score > highest)
        {
            own.Rank += ListedPlayers;
            ranking.Top100 = [.. fakes.Take(ListedPlayers)];
            Number(ranking.Top100, 0);
        }
        else
        {
            Mix(ranking, fakes, own);
        }

        return ranking;
    }

    static void Mix(RankingPlayersVO ranking, List<RankingPlayerVO> fakes, RankingPlayerVO own)
    {
        var real = ranking.Top100;
        if (real.Count < own.Rank && own.Rank <= real.Count + fakes.Count)
            real.Add(own);

        // With equal scores, real players come first.
        List<RankingPlayerVO> mixed =
        [
            .. real.Concat(fakes)
                .OrderByDescending(entry => entry.Score)
                .ThenByDescending(entry => entry.PlayerId != PlayerId.Invalid)
                .ThenBy(entry => entry.PlayerName, StringComparer.Ordinal),
        ];
        Number(mixed, 0);
        own.Rank = mixed.Count < own.Rank
            ? own.Rank + ListedPlayers
            : mixed.Find(entry => entry.PlayerId == own.PlayerId)?.Rank ?? -1;
        ranking.Top100 = [.. mixed.Take(ListedPlayers)];
    }

    static void Number(List<RankingPlayerVO> entries, int from)
    {
        for (var i = from; i < entries.Count; i++)
            entries[i].Rank = i + 1;
    }

    /// <summary>Not cached: if a season ends while the game is loading, the portraits are not available yet.</summary>
    List<RankingPlayerVO> GetFakeRankingOfType(RankingType type) =>
    [
        .. data.Entries
            .Select(entry => new RankingPlayerVO
            {
                Rank = -1,
                PlayerId = PlayerId.Invalid,
                PlayerName = entry.Name,
                PortraitId = icons.IsValidPortraitId(entry.PortraitId) ? entry.PortraitId : icons.GetBotPortraitId(entry.Name),
                Score = type switch
                {
                    RankingType.Trophies => entry.Trophies,
                    RankingType.CriticalDamage => entry.CriticalDamage,
                    _ => throw new ArgumentOutOfRangeException(nameof(type), type, "Unknown ranking type"),
                },
            })
            .OrderByDescending(entry => entry.Score)
            .ThenBy(entry => entry.PlayerName, StringComparer.Ordinal),
    ];
}
