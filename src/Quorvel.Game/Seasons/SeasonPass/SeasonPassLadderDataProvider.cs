using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Ladders;

namespace Quorvel.SeasonPass;

public sealed class SeasonPassLadderDataProvider(
    ISeasonPassFreeLadderDataProvider free,
    ISeasonPassPremiumLadderDataProvider premium,
    SeasonPassModel season,
    IDateTimeProvider clock,
    IArenaLadderDataProvider arenaLadder,
    IGameDefinitionDataProvider definitions) : ISeasonPassLadderDataProvider
{
    const string SeasonBannerBackgroundSpriteKey = "illu_battle_pass_top_";
    const string SeasonButtonBackgroundSpriteKey = "illu_battle_pass_";

    public bool SeasonPassPurchased => premium.PremiumLadderPurchased;

    public List<LadderStep> GetFreeLadderSteps() => free.GetLadderSteps();
    public List<LadderStep> GetPremiumLadderSteps() => premium.GetLadderSteps();
    public LadderProgressData GetFreeLadderProgress() => free.GetLadderProgress();
    public LadderProgressData GetPremiumLadderProgress() => premium.GetLadderProgress();
    public LadderStep GetFreeLadderStep(string stepId) => free.GetStep(stepId);
    public LadderStep GetPremiumLadderStep(string stepId) => premium.GetStep(stepId);

    public int GetCurrentLevelIndex()
    {
        var tokens = GetFreeLadderProgress().CurrentProgress;
        return Math.Max(0, GetFreeLadderSteps().TakeWhile(step => step.GetLevelMinResources() <= tokens).Count() - 1);
    }

    public bool HasUnclaimedRewards() => free.HasUnclaimedRewards() || premium.HasUnclaimedRewards();

    public DateTime GetEndTime() => season.EndTime;
    public bool IsSeasonExpired() => GetRemainingTime() == TimeSpan.Zero;
    public string? GetSeasonName() => season.Season;
    public long GetSeasonIteration() => season.SeasonPassIteration;

    public TimeSpan GetRemainingTime()
    {
        var remaining = clock.GetTimeUntil(season.EndTime);
        return remaining > TimeSpan.Zero ? remaining : TimeSpan.Zero;
    }

    public (string Banner, string Button) GetSeasonSpriteKeys() =>
        (SeasonBannerBackgroundSpriteKey + season.Season, SeasonButtonBackgroundSpriteKey + season.Season);

    public bool HasSeasonPassUnlocked() =>
        arenaLadder.GetLadderProgress().MaxProgress >= definitions.Get<GlobalConstantsDefinition>(SeasonPassConstants.Id).GetValue("unlockTrophies");
}

/// <summary>Access to the season pass constants of the game design.</summary>
static class SeasonPassConstants
{
    public const string Id = "seasonPass";

    extension(IGameDefinitionDataProvider definitions)
    {
        public int GetSeasonPassConstant(string propertyName) =>
            (int)definitions.Get<GlobalConstantsDefinition>(Id).GetValue(propertyName);
    }
}
