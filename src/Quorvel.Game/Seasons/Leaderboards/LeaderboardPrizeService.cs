using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.SeasonPass;

namespace Quorvel.Leaderboards;

/// <summary>Grants the prize for the player's leaderboard rank at the end of a season, in place of a server.</summary>
sealed class LeaderboardPrizeService(
    IMessageHubService messageHub,
    IRankingService rankings,
    LeaderboardRewardsData prizes,
    IGameDefinitionDataProvider definitions,
    IRewardService rewards,
    ISeasonPassService seasonPass) : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<SeasonPassMessages.SeasonEnded>(OnSeasonEnded, this);

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnSeasonEnded(SeasonPassMessages.SeasonEnded season)
    {
        var rank = rankings.RequestPlayerRanking(RankingType.Trophies).PlayerPosition!.Rank;
        if (prizes.GetRewardIdForRank(rank) is not { } rewardId || definitions.Get<RewardDefinition>(rewardId).GetReward() is not { } prize)
            return;

        // Seeded with the season's end, so that the same rank doesn't always yield the same hero cards.
        var luck = new TimestampSeedProvider(season.EndTime);
        seasonPass.AddPrize(rank, rewards.GainReward(prize, luck, ResourceUpdateSource.Undefined, flyingResources: null));
    }
}
