using Quorvel.Data;

namespace Quorvel.Ladders;

/// <summary>The road of duels, climbed with trophies.</summary>
public interface IArenaLadderDataProvider : ILadderDataProvider
{
    /// <summary>The player's trophies.</summary>
    long GetCurrentProgress();

    /// <summary>The best arena ever reached.</summary>
    ArenaDefinition GetMaxProgressArena();

    ArenaDefinition GetCurrentProgressArena();

    /// <summary>The step with which the present arena begins.</summary>
    LadderStep GetCurrentProgressArenaStep();
}
