using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>
/// The geometry of the boards. The battle only knows slots and shares of paths; this says where they lie, measured from the middle of their
/// board: a duel must be the same whichever of the two boards is drawn below.
/// </summary>
public interface IPositionProvider
{
    Fix64Vector2 GetUnitWorldPosition(UnitPosition unitPosition, PlayerId ownerId);

    /// <param name="pathPosition">From 0 at the start of the owner's path to 1 at its end.</param>
    Fix64Vector2 GetPathWorldPosition(Fix64 pathPosition, PlayerId ownerId, int pathId);

    /// <summary>False, and a length of 0, when the own board has no such path.</summary>
    bool TryGetOwnPathLength(int pathId, out Fix64 length);

    /// <summary>Every slot of the player's board, always in the same order.</summary>
    IReadOnlyList<UnitPosition> GetUnitPositions(PlayerId playerId);

    /// <summary>The neighbouring slots that exist.</summary>
    IReadOnlyList<UnitPosition> GetNeighbors(PlayerId playerId, UnitPosition position, NeighborDirections directions);

    /// <summary>The buff that lies on the slot, if any.</summary>
    UnitSlotBuff? GetUnitSlotModifier(UnitPosition unitPosition, PlayerId ownerId);

    bool HasUnitSlotModifier(UnitPosition unitPosition, PlayerId ownerId);
    void ShowUnitSlotHighlight(PlayerId playerId, UnitPosition unitPosition, bool show);
    int GetPathCount(PlayerId ownerId);
}
