using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Leaderboards;

public interface IRankingService
{
    RankingPlayersVO RequestPlayerRanking(RankingType rankingType);
}

/// <summary>Ranks the player among made-up players, because there is no server.</summary>
public sealed class RankingService(
    IPlayersDataProvider players,
    IResourcesDataProvider resources,
    IUnitsDataProvider units,
    IDateTimeProvider time,
    FakeRankingDataEnhancer enhancer) : IRankingService
{
    public RankingPlayersVO RequestPlayerRanking(RankingType rankingType)
    {
        var player = players.GetOwnPlayer();
        RankingPlayerVO own = new()
        {
            Rank = 1,
            Score = GetScore(rankingType),
            PlayerId = player.PlayerId,
            PlayerName = player.DisplayName ?? "",
            PortraitId = player.PortraitId,
        };
        return enhancer.EnhanceRankingWithFakeData(new()
        {
            RankingType = rankingType,
            PlayerPosition = own,
            Top100 = [own],
            ValidUntil = time.UtcNow.AddYears(1),
        });
    }

    long GetScore(RankingType type) => type switch
    {
        RankingType.Trophies => resources.GetResourceAmount(ResourceIds.Trophies),
        RankingType.CriticalDamage => (long)Math.Round((double)(units.GetCriticalDamageAmount() * 100), MidpointRounding.ToEven),
        _ => throw new NotImplementedException($"No ranking of type {type}."),
    };
}
