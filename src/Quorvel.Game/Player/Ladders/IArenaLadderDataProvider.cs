using Quorvel.Data;

namespace Quorvel.Ladders;

/// <summary>The road of duels, climbed with trophies. Some of its steps are arenas, the others show what unlocks between them.</summary>
public interface IArenaLadderDataProvider : ILadderDataProvider
{
    List<UnitDefinition> GetUnitUnlocks(ArenaDefinition arena);

    // What unlocks at exactly that many trophies.
    List<PowerUpDefinition> GetPowerUpUnlocks(long trophyAmount);
    List<SpellDefinition> GetSpellUnlocks(long trophyAmount);
    List<RoomDefinition> GetRoomUnlocks(long trophyAmount);
    List<QuestsTabType> GetQuestTypeUnlocks(long trophyAmount);

    /// <summary>The trophies of the last arena that was reached and claimed.</summary>
    long GetLastArenaTargetRank();
    long GetNextArenaTargetRank();
    UnlockMilestoneReward? GetLastClaimedArenaReward();

    string GetArenaTitle(ArenaDefinition arena);
    string GetArenaTitle(int arenaLevel);
    string GetArenaName(ArenaDefinition arena);
    ArenaDefinition GetDefinitionForArena(string arenaId);

    /// <summary>The best arena ever reached.</summary>
    ArenaDefinition GetMaxProgressArena();
    ArenaDefinition GetCurrentProgressArena();

    /// <summary>The step with which the present arena begins.</summary>
    LadderStep GetCurrentProgressArenaStep();
    ArenaDefinition GetArenaByProgress(long progress);
    bool IsArena(LadderStep step);
    bool HasPlayerReachedArena(string arenaId);

    /// <summary>−1 when no step leads there.</summary>
    long GetProgressForArena(ArenaDefinition arena);

    /// <summary>Steps that can be claimed now. After lost duels the player has to climb back to the others first.</summary>
    int GetNumberOfUnClaimedSteps();
    bool DoTrophiesUnlockArena(long trophies);

    /// <summary>On his best day: what he stands at now does not count.</summary>
    bool HasReachedLastLadderStep(long progress);
    string GetKitchenStageId(long trophyAmount);

    /// <summary>The player's trophies.</summary>
    long GetCurrentProgress();
}
