using Quorvel.Data;

namespace Quorvel.Ladders;

/// <summary>One ladder and how far the player has come. The definition is there from the start and filled when the game design arrives.</summary>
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
