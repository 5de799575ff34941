using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>The geometry of a board, for battles without a window. Both players have the same board.</summary>
sealed class BoardGeometry : IPositionProvider
{
    readonly List<UnitPosition> slots = [];
    readonly Dictionary<UnitPosition, Fix64Vector2> places = [];
    readonly Dictionary<UnitPosition, UnitSlotBuff> buffs = [];
    readonly MeasuredPath[] paths;

    public BoardGeometry(Board board)
    {
        foreach (var (slot, place, buff) in board.Slots)
        {
            slots.Add(slot);
            var middle = ToBoardPlace(place);
            places.Add(slot, new Fix64Vector2(middle.X, middle.Y));
            if (buff is not null)
                buffs.Add(slot, buff);
        }

        paths = [.. board.Paths.Select(corners => new MeasuredPath([.. corners.Select(ToBoardPlace)]))];
    }

    public Fix64Vector2 GetUnitWorldPosition(UnitPosition unitPosition, PlayerId ownerId) => places[unitPosition];

    public Fix64Vector2 GetPathWorldPosition(Fix64 pathPosition, PlayerId ownerId, int pathId)
    {
        var point = paths[pathId].GetPoint((float)Fix64.Clamp(pathPosition, Fix64.Zero, Fix64.One));
        return new Fix64Vector2(point.X, point.Y);
    }

    public bool TryGetOwnPathLength(int pathId, out Fix64 length)
    {
        var exists = pathId >= 0 && pathId < paths.Length;
        length = exists ? (Fix64)paths[pathId].Length : Fix64.Zero;
        return exists;
    }

    public IReadOnlyList<UnitPosition> GetUnitPositions(PlayerId playerId) => slots;

    public IReadOnlyList<UnitPosition> GetNeighbors(PlayerId playerId, UnitPosition position, NeighborDirections directions) =>
        directions.FindNeighbors(slots, position);

    public UnitSlotBuff? GetUnitSlotModifier(UnitPosition unitPosition, PlayerId ownerId) => buffs.GetValueOrDefault(unitPosition);
    public bool HasUnitSlotModifier(UnitPosition unitPosition, PlayerId ownerId) => buffs.ContainsKey(unitPosition);
    public int GetPathCount(PlayerId ownerId) => paths.Length;

    public void ShowUnitSlotHighlight(PlayerId playerId, UnitPosition unitPosition, bool show)
    {
    }

    static Vector3 ToBoardPlace(float[] place) => PositionUtils.ToBoardPlace(new Vector3(place[0], place[1], 0));
}
