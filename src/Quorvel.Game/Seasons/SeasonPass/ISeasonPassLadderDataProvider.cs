using Quorvel.Data;
using Quorvel.Ladders;

namespace Quorvel.SeasonPass;

/// <summary>The season and its two ladders, both climbed with the same tokens: one for everybody, one for owners of the premium pass.</summary>
public interface ISeasonPassLadderDataProvider
{
    List<LadderStep> GetFreeLadderSteps();
    List<LadderStep> GetPremiumLadderSteps();
    LadderProgressData GetFreeLadderProgress();
    LadderProgressData GetPremiumLadderProgress();
    LadderStep GetFreeLadderStep(string stepId);
    LadderStep GetPremiumLadderStep(string stepId);

    /// <summary>Of the step towards which the player climbs.</summary>
    int GetCurrentLevelIndex();

    /// <summary>On either ladder; the premium one counts whether or not the pass is owned.</summary>
    bool HasUnclaimedRewards();
    DateTime GetEndTime();
    bool IsSeasonExpired();

    /// <summary>Never below zero.</summary>
    TimeSpan GetRemainingTime();
    bool SeasonPassPurchased { get; }

    /// <summary>The pictures of the season: the large one of its screen, and the small one of buttons.</summary>
    (string Banner, string Button) GetSeasonSpriteKeys();
    string? GetSeasonName();
    long GetSeasonIteration();

    /// <summary>Nobody is shown the pass before he has won a few duels. Losing some does not take it away, nor what waits in it.</summary>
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
