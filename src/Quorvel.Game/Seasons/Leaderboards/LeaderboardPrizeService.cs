using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.SeasonPass;

namespace Quorvel.Leaderboards;

/// <summary>Pays the prize of the rank that a season leaves the player on: there is no server that would.</summary>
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

        // The same rank must not bring the same hero for ever.
        var luck = new TimestampSeedProvider(season.EndTime);
        seasonPass.AddPrize(rank, rewards.GainReward(prize, luck, ResourceUpdateSource.Undefined, flyingResources: null));
    }
}
