using Quorvel.Data;

namespace Quorvel.Ladders;

/// <summary>The road of battles against monsters, climbed with the tokens of their victories.</summary>
public interface IPveLadderDataProvider : ILadderDataProvider
{
    long GetCurrentProgress();

    /// <summary>In tokens.</summary>
    float GetPvPUnlock();

    /// <summary>The player has claimed the step with which duels open.</summary>
    bool IsPvpUnlocked();

    /// <summary>The player has enough tokens to claim the step with which duels open.</summary>
    bool IsPvpUnlockable();
    bool IsPvpJustUnlocked();

    /// <summary>Whether battles against monsters offer power-ups.</summary>
    bool IsPvePowerUpsUnlocked();
    int GetCurrentDifficulty();

    /// <summary>The tokens of all difficulties below the present one.</summary>
    long GetCurrentDifficultyTokenOffset();
    long GetTokensPerWin();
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

    bool IsUnlocked(float tokens) => Progress.CurrentProgress >= tokens && ClaimedAmount >= tokens;
    float GetUnlock(string what) => definitions.Get<GlobalConstantsDefinition>("pveUnlocks").GetValue(what);
}
