using Quorvel.Data;
using Quorvel.Ladders;

namespace Quorvel.SeasonPass;

/// <summary>The current season and its two ladders, which share a token: a free one, and one for owners of the premium pass.</summary>
public interface ISeasonPassLadderDataProvider
{
    List<LadderStep> GetFreeLadderSteps();
    List<LadderStep> GetPremiumLadderSteps();
    LadderProgressData GetFreeLadderProgress();
    LadderProgressData GetPremiumLadderProgress();
    LadderStep GetFreeLadderStep(string stepId);
    LadderStep GetPremiumLadderStep(string stepId);

    /// <summary>The index of the step that the player is working towards.</summary>
    int GetCurrentLevelIndex();

    /// <summary>Whether either ladder has a claimable step, even if the player doesn't own the premium pass.</summary>
    bool HasUnclaimedRewards();
    DateTime GetEndTime();
    bool IsSeasonExpired();

    /// <summary>Never negative.</summary>
    TimeSpan GetRemainingTime();
    bool SeasonPassPurchased { get; }

    /// <summary>The season's large banner, and the small picture for buttons.</summary>
    (string Banner, string Button) GetSeasonSpriteKeys();
    string? GetSeasonName();
    long GetSeasonIteration();

    /// <summary>Whether the player has ever had enough trophies to unlock the season pass. Losing trophies doesn't lock it again.</summary>
    bool HasSeasonPassUnlocked();
}

public interface ISeasonPassFreeLadderDataProvider : ILadderDataProvider;

public interface ISeasonPassPremiumLadderDataProvider : ILadderDataProvider
{
    bool PremiumLadderPurchased { get; }
}

public sealed class SeasonPassFreeLadderDataProvider(SeasonPassFreeLadderModel model)
    : LadderDataProvider<SeasonPassFreeLadderModel>(model), ISeasonPassFreeLadderDataProvider;

public sealed class SeasonPassPremiumLadderDataProvider(SeasonPassPremiumLadderModel model)
    : LadderDataProvider<SeasonPassPremiumLadderModel>(model), ISeasonPassPremiumLadderDataProvider
{
    public bool PremiumLadderPurchased => Model.SeasonPassPurchased;
}
