using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Leaderboards;
using Quorvel.SeasonPass;

namespace Quorvel.Tests.Leaderboards;

public sealed class RankingTests : MainScene
{
    static RankingPlayersVO Rank(RankingType type = RankingType.Trophies) => Resolve<IRankingService>().RequestPlayerRanking(type);

    static void Win(long trophies) => Resolve<IResourceService>().ModifyResource("trophies", trophies);

    /// <summary>The best of the made-up players has 6000 trophies, the last one 40.</summary>
    [Theory]
    [InlineData(0, 101, 0), InlineData(41, 100, 1), InlineData(6000, 1, 1), InlineData(9000, 1, 1)]
    public void The_players_rank_follows_from_their_trophies(long trophies, long rank, int listed)
    {
        Win(trophies);
        // The first ranking must not affect the second one.
        Rank();
        var ranking = Rank();

        Assert.Equal(rank, ranking.PlayerPosition!.Rank);
        Assert.Equal(listed, ranking.Top100.Count(entry => entry.PlayerId == ranking.PlayerPosition.PlayerId));
        Assert.Equal(Enumerable.Range(1, 100).Select(number => (long)number), ranking.Top100.Select(entry => entry.Rank));
        Assert.Equal(ranking.Top100.OrderByDescending(entry => entry.Score), ranking.Top100);
        Assert.All(ranking.Top100, entry => Assert.NotEmpty(entry.PlayerName));
    }

    /// <summary>The first prize contains 1200 gold. Players outside the leaderboard get nothing.</summary>
    [Theory]
    [InlineData(6000, 1L, 1200), InlineData(0, null, 0)]
    public void The_end_of_a_season_pays_the_prize_for_the_players_rank_once(long trophies, long? rank, long gold)
    {
        Win(trophies);
        var season = Resolve<ISeasonPassService>();
        long Held() => Resolve<IResourcesDataProvider>().GetResourceAmount("gold");
        long before = Held();

        season.RequestSeasonPass(null);
        Assert.Equal(gold, Held() - before);
        var (rewards, _, prizeRank) = season.TakeLeftOver();
        Assert.Equal((rank, gold), (prizeRank, rewards.OfType<ResourceReward>().Where(reward => reward.Resource.DefinitionId == "gold").Sum(reward => reward.Amount)));
        Assert.Null(season.TakeLeftOver().PrizeRank);
    }

    [Fact]
    public void Critical_damage_is_ranked_in_percent()
    {
        var ranking = Rank(RankingType.CriticalDamage);
        Assert.Equal(150, ranking.PlayerPosition!.Score);
        Assert.Equal(900, ranking.Top100[0].Score);
        Assert.True(ranking.ValidUntil > Resolve<IDateTimeProvider>().UtcNow);
    }
}
