using Quorvel.Data;

namespace Quorvel.Ladders;

/// <summary>The ladder of PvP battles, climbed with trophies. Its steps are arenas, and unlocks between them.</summary>
public interface IArenaLadderDataProvider : ILadderDataProvider
{
    List<UnitDefinition> GetUnitUnlocks(ArenaDefinition arena);

    // Everything that unlocks at exactly this trophy amount.
    List<PowerUpDefinition> GetPowerUpUnlocks(long trophyAmount);
    List<SpellDefinition> GetSpellUnlocks(long trophyAmount);
    List<RoomDefinition> GetRoomUnlocks(long trophyAmount);
    List<QuestsTabType> GetQuestTypeUnlocks(long trophyAmount);

    /// <summary>The trophies required for the last arena that the player has reached and claimed.</summary>
    long GetLastArenaTargetRank();
    long GetNextArenaTargetRank();
    UnlockMilestoneReward? GetLastClaimedArenaReward();

    string GetArenaTitle(ArenaDefinition arena);
    string GetArenaTitle(int arenaLevel);
    string GetArenaName(ArenaDefinition arena);
    ArenaDefinition GetDefinitionForArena(string arenaId);

    /// <summary>The highest arena ever reached.</summary>
    ArenaDefinition GetMaxProgressArena();
    ArenaDefinition GetCurrentProgressArena();

    /// <summary>The first step of the current arena.</summary>
    LadderStep GetCurrentProgressArenaStep();
    ArenaDefinition GetArenaByProgress(long progress);
    bool IsArena(LadderStep step);
    bool HasPlayerReachedArena(string arenaId);

    /// <summary>The trophies required for the arena, or −1 if no step leads to it.</summary>
    long GetProgressForArena(ArenaDefinition arena);

    /// <summary>The number of steps that can be claimed now. Steps above the current trophies don't count, even if they were reached before.</summary>
    int GetNumberOfUnClaimedSteps();
    bool DoTrophiesUnlockArena(long trophies);

    /// <summary>Whether the player has ever reached the last step; <paramref name="progress"/> is ignored.</summary>
    bool HasReachedLastLadderStep(long progress);
    string GetKitchenStageId(long trophyAmount);

    /// <summary>The player's current trophies.</summary>
    long GetCurrentProgress();
}
