using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Rewards;

namespace Quorvel.SeasonPass;

public interface ISeasonPassService
{
    /// <summary>Only sets the season's name, number and end. <see cref="RequestSeasonPass"/> starts a season completely.</summary>
    void SetRandomSeason();

    /// <summary>Starts the next season. The player receives all unclaimed rewards of the last one, and both ladders are reset.</summary>
    void RequestSeasonPass(Action? onSuccess);

    void MarkSeasonAsSeen();
    void SetSeason(string season, long iteration, DateTime endTime);

    /// <summary>Adds a leaderboard prize that the player has received but not seen yet.</summary>
    void AddPrize(long rank, IReadOnlyList<IReward> rewards);

    /// <summary>Returns, once, the rewards left over from the last season, the units that they unlocked, and the leaderboard rank if it earned a prize.</summary>
    (List<IReward> Rewards, List<UnitDefinition> NewUnits, long? PrizeRank) TakeLeftOver();

    /// <returns>False if there is nothing to show.</returns>
    bool ShowLeftOver();
}

public sealed class SeasonPassService(
    SeasonPassModel model,
    ISeasonPassFreeLadderService freeLadder,
    ISeasonPassPremiumLadderService premiumLadder,
    ISeasonPassLadderDataProvider seasonPass,
    IResourceService resources,
    IResourcesDataProvider owned,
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
        // Uses the device's date, because debug options can change the game's time.
        model.EndTime = LatestEnd;
        model.Season = seasons[Random.Shared.Next(seasons.Length)];
    }

    public void RequestSeasonPass(Action? onSuccess)
    {
        AddLeftOver(freeLadder.ClaimAllReached());
        if (seasonPass.SeasonPassPurchased)
            AddLeftOver(premiumLadder.ClaimAllReached());

        resources.ResetResource(ResourceIds.SeasonPassTokens, publishResourceUpdatedMessage: true);
        var endTime = model.EndTime;
        SetRandomSeason();
        // Reset the maximum too: otherwise, players would have to exceed their previous best before they could claim a step.
        freeLadder.UpdateProgress(0, seasonPass.GetFreeLadderSteps()[0]);
        premiumLadder.UpdateProgress(0, seasonPass.GetPremiumLadderSteps()[0]);
        messageHub.Publish(new SeasonPassMessages.SeasonEnded(endTime));
        onSuccess?.Invoke();
    }

    public void MarkSeasonAsSeen() => playerService.SetLastSeasonSeen(model.SeasonPassIteration);

    /// <summary>
    /// Limits the end to that of a season starting today, in case the clock was wrong. An unknown season, for which there are no pictures, is replaced with a known one.
    /// </summary>
    public void SetSeason(string season, long iteration, DateTime endTime) => (model.Season, model.SeasonPassIteration, model.EndTime) =
        (seasons.Contains(season) ? season : seasons[0], iteration, endTime < LatestEnd ? endTime : LatestEnd);

    public void AddPrize(long rank, IReadOnlyList<IReward> rewards)
    {
        model.PrizeRank = rank;
        AddLeftOver(rewards);
    }

    void AddLeftOver(IReadOnlyList<IReward> rewards)
    {
        model.LeftOver.AddRange(rewards);
        model.NewUnits.AddRange(RewardHelpers.GetNewUnits(owned, rewards));
    }

    public (List<IReward> Rewards, List<UnitDefinition> NewUnits, long? PrizeRank) TakeLeftOver()
    {
        (List<IReward> Rewards, List<UnitDefinition> NewUnits, long? PrizeRank) leftOver = ([.. model.LeftOver], [.. model.NewUnits], model.PrizeRank);
        model.LeftOver.Clear();
        model.NewUnits.Clear();
        model.PrizeRank = null;
        return leftOver;
    }

    public bool ShowLeftOver()
    {
        var (leftOver, newUnits, prizeRank) = TakeLeftOver();
        if (leftOver.Count == 0)
            return false;
        messageHub.Publish(new RewardMessages.ShowReceivedRewardsOverview(
            rewards.GetSummarizedRewards(leftOver),
            prizeRank is null ? "" : Loca.GetText(LocaKeys.Features.Leaderboard.SeasonPrize, [prizeRank])));
        messageHub.Publish(new RewardMessages.RevealUnits(newUnits));
        return true;
    }
}
