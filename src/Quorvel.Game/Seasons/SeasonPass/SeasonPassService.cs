using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Rewards;

namespace Quorvel.SeasonPass;

public interface ISeasonPassService
{
    /// <summary>Only names the season and its end; see <see cref="RequestSeasonPass"/>.</summary>
    void SetRandomSeason();

    /// <summary>Starts the next season. Both ladders begin anew, and what the player had reached on them is his.</summary>
    void RequestSeasonPass(Action? onSuccess);

    void MarkSeasonAsSeen();
    void SetSeason(string season, long iteration, DateTime endTime);

    /// <summary>The player received it for his rank at the end of the last season, and does not know it yet.</summary>
    void AddPrize(long rank, IReadOnlyList<IReward> rewards);

    /// <summary>What the last season still had for the player, and the rank that brought some of it. Told once.</summary>
    (List<IReward> Rewards, long? PrizeRank) TakeLeftOver();

    /// <returns>False if there is nothing to tell.</returns>
    bool ShowLeftOver();
}

public sealed class SeasonPassService(
    SeasonPassModel model,
    ISeasonPassFreeLadderService freeLadder,
    ISeasonPassPremiumLadderService premiumLadder,
    ISeasonPassLadderDataProvider seasonPass,
    IResourceService resources,
    IPlayerService playerService,
    IRewardDataProvider rewards,
    IMessageHubService messageHub) : ISeasonPassService
{
    const int DaysPerSeason = 14;

    static DateTime LatestEnd => Time.UtcNow.Date.AddDays(DaysPerSeason);

    static readonly string[] seasons = ["cheese", "doughnuts", "hawaii", "japan", "mexico"];

    public void SetRandomSeason()
    {
        model.SeasonPassIteration++;
        // The device's day: a season ends at midnight, whatever a debug option does to the game's time.
        model.EndTime = LatestEnd;
        model.Season = seasons[Random.Shared.Next(seasons.Length)];
    }

    public void RequestSeasonPass(Action? onSuccess)
    {
        model.LeftOver.AddRange(freeLadder.ClaimAllReached());
        if (seasonPass.SeasonPassPurchased)
            model.LeftOver.AddRange(premiumLadder.ClaimAllReached());

        resources.ResetResource(ResourceIds.SeasonPassTokens, publishResourceUpdatedMessage: true);
        var endTime = model.EndTime;
        SetRandomSeason();
        // Without it, whoever climbed high once could claim nothing until he stood there again.
        freeLadder.UpdateProgress(0, seasonPass.GetFreeLadderSteps()[0]);
        premiumLadder.UpdateProgress(0, seasonPass.GetPremiumLadderSteps()[0]);
        messageHub.Publish(new SeasonPassMessages.SeasonEnded(endTime));
        onSuccess?.Invoke();
    }

    public void MarkSeasonAsSeen() => playerService.SetLastSeasonSeen(model.SeasonPassIteration);

    /// <summary>
    /// A season that began while the device's clock was wrong ends no later than one that begins today. One that this version has no pictures
    /// of is shown as one that it has.
    /// </summary>
    public void SetSeason(string season, long iteration, DateTime endTime) => (model.Season, model.SeasonPassIteration, model.EndTime) =
        (seasons.Contains(season) ? season : seasons[0], iteration, endTime < LatestEnd ? endTime : LatestEnd);

    public void AddPrize(long rank, IReadOnlyList<IReward> rewards)
    {
        model.PrizeRank = rank;
        model.LeftOver.AddRange(rewards);
    }

    public (List<IReward> Rewards, long? PrizeRank) TakeLeftOver()
    {
        (List<IReward> Rewards, long? PrizeRank) leftOver = ([.. model.LeftOver], model.PrizeRank);
        model.LeftOver.Clear();
        model.PrizeRank = null;
        return leftOver;
    }

    public bool ShowLeftOver()
    {
        var (leftOver, prizeRank) = TakeLeftOver();
        if (leftOver.Count == 0)
            return false;
        messageHub.Publish(new RewardMessages.ShowReceivedRewardsOverview(
            rewards.GetSummarizedRewards(leftOver),
            prizeRank is null ? "" : Loca.GetText(LocaKeys.Features.Leaderboard.SeasonPrize, [prizeRank])));
        messageHub.Publish(new RewardMessages.ShowNewUnits(leftOver));
        return true;
    }
}
