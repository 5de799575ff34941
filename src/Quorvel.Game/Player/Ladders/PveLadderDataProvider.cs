using Quorvel.Data;

namespace Quorvel.Ladders;

/// <summary>The ladder of PvE battles, climbed with the tokens won in them.</summary>
public interface IPveLadderDataProvider : ILadderDataProvider
{
    long GetCurrentProgress();

    /// <summary>The tokens required to unlock PvP battles.</summary>
    float GetPvPUnlock();

    /// <summary>Whether the player has claimed the step that unlocks PvP battles.</summary>
    bool IsPvpUnlocked();

    /// <summary>Whether the player has enough tokens to claim the step that unlocks PvP battles.</summary>
    bool IsPvpUnlockable();
    bool IsPvpJustUnlocked();

    /// <summary>Whether PvE battles offer power-ups.</summary>
    bool IsPvePowerUpsUnlocked();
    int GetCurrentDifficulty();

    /// <summary>The total tokens of all difficulties below the current one.</summary>
    long GetCurrentDifficultyTokenOffset();
    long GetTokensPerWin();

    /// <summary>The step reached with the latest victory. Rewards of earlier ones may still be unclaimed. Null if all steps are claimed.</summary>
    LadderStep? GetLatestWonStep();
}

public sealed class PveLadderDataProvider(PveLadderModel model, IGameDefinitionDataProvider definitions)
    : LadderDataProvider<PveLadderModel>(model), IPveLadderDataProvider
{
    public const int NumberOfLevels = 16;
    const int MaxDifficultyLevel = 2;

    long ClaimedAmount => Progress.LastClaimedStep?.RequiredResourceAmount ?? 0;

    public float GetPvPUnlock() => GetUnlock("pvp");
    public bool IsPvpUnlocked() => IsUnlocked(GetPvPUnlock());
    public bool IsPvpUnlockable() => Progress.CurrentProgress >= GetPvPUnlock();
    public bool IsPvpJustUnlocked() => IsPvpUnlocked() && ClaimedAmount == GetPvPUnlock();
    public bool IsPvePowerUpsUnlocked() => IsUnlocked(GetUnlock("powerups"));

    public int GetCurrentDifficulty() => (int)Math.Min(ClaimedAmount / (GetTokensPerWin() * NumberOfLevels), MaxDifficultyLevel);
    public long GetCurrentDifficultyTokenOffset() => GetTokensPerWin() * GetCurrentDifficulty() * NumberOfLevels;

    public long GetTokensPerWin() =>
        (long)Math.Round((double)definitions.Get<GlobalConstantsDefinition>("pve").GetValue("tokensPerWin"), MidpointRounding.ToEven);

    public LadderStep? GetLatestWonStep() =>
        Progress.NextClaimableStep is null ? null : Model.LadderDefinition.GetUnLockedStep(Progress.CurrentProgress);

    bool IsUnlocked(float tokens) => Progress.CurrentProgress >= tokens && ClaimedAmount >= tokens;
    float GetUnlock(string what) => definitions.Get<GlobalConstantsDefinition>("pveUnlocks").GetValue(what);
}
