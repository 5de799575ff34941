using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>
/// Maps board slots and path positions to coordinates. These are relative to the centre of their board, so that a duel does not depend on
/// which board is drawn at the bottom.
/// </summary>
public interface IPositionProvider
{
    Fix64Vector2 GetUnitWorldPosition(UnitPosition unitPosition, PlayerId ownerId);

    /// <param name="pathPosition">From 0 at the start of the owner's path to 1 at its end.</param>
    Fix64Vector2 GetPathWorldPosition(Fix64 pathPosition, PlayerId ownerId, int pathId);

    /// <summary>False, with a length of 0, if the player's own board has no such path.</summary>
    bool TryGetOwnPathLength(int pathId, out Fix64 length);

    /// <summary>Every slot of the player's board, always in the same order.</summary>
    IReadOnlyList<UnitPosition> GetUnitPositions(PlayerId playerId);

    /// <summary>The neighbouring slots that exist on the board.</summary>
    IReadOnlyList<UnitPosition> GetNeighbors(PlayerId playerId, UnitPosition position, NeighborDirections directions);

    /// <summary>The buff of the slot, if any.</summary>
    UnitSlotBuff? GetUnitSlotModifier(UnitPosition unitPosition, PlayerId ownerId);

    bool HasUnitSlotModifier(UnitPosition unitPosition, PlayerId ownerId);
    void ShowUnitSlotHighlight(PlayerId playerId, UnitPosition unitPosition, bool show);
    int GetPathCount(PlayerId ownerId);
}
