using Quorvel.Data;

namespace Quorvel.Ladders;

/// <summary>A ladder and the player's progress on it. The definition exists from the start, and is filled when the game design is loaded.</summary>
public abstract class LadderModel(IGameDefinitionDataProvider definitions, string ladderId)
{
    public LadderDefinition LadderDefinition { get; } = definitions.GetOrCreate<LadderDefinition>(ladderId);
    public LadderProgressData LadderProgress { get; } = new();
}

public sealed class ArenaLadderModel(IGameDefinitionDataProvider definitions) : LadderModel(definitions, LadderIds.Arena)
{
    public static bool IsArena(LadderStep step) => step.Rewards is [UnlockMilestoneReward, ..];
}

public sealed class PveLadderModel(IGameDefinitionDataProvider definitions) : LadderModel(definitions, LadderIds.Pve);
