using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;

namespace Quorvel.SeasonPass;

public interface ISeasonPassService
{
    /// <summary>Only names the season and its end; see <see cref="RequestSeasonPass"/>.</summary>
    void SetRandomSeason();

    /// <summary>Starts the next season. Both ladders begin anew, and what the player had reached on them is his.</summary>
    void RequestSeasonPass(Action? onSuccess);

    void MarkSeasonAsSeen();
    void SetSeason(string season, long iteration, DateTime endTime);

    /// <summary>What the last season still had for the player. Told once.</summary>
    List<IReward> TakeLeftOver();
}

public sealed class SeasonPassService(
    SeasonPassModel model,
    ISeasonPassFreeLadderService freeLadder,
    ISeasonPassPremiumLadderService premiumLadder,
    ISeasonPassLadderDataProvider seasonPass,
    IResourceService resources,
    IPlayerService playerService) : ISeasonPassService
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
        SetRandomSeason();
        // Without it, whoever climbed high once could claim nothing until he stood there again.
        freeLadder.UpdateProgress(0, seasonPass.GetFreeLadderSteps()[0]);
        premiumLadder.UpdateProgress(0, seasonPass.GetPremiumLadderSteps()[0]);
        onSuccess?.Invoke();
    }

    public void MarkSeasonAsSeen() => playerService.SetLastSeasonSeen(model.SeasonPassIteration);

    /// <summary>A season that began while the device's clock was wrong ends no later than one that begins today.</summary>
    public void SetSeason(string season, long iteration, DateTime endTime) =>
        (model.Season, model.SeasonPassIteration, model.EndTime) = (season, iteration, endTime < LatestEnd ? endTime : LatestEnd);

    public List<IReward> TakeLeftOver()
    {
        List<IReward> leftOver = [.. model.LeftOver];
        model.LeftOver.Clear();
        return leftOver;
    }
}
