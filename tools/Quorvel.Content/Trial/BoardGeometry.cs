using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Content;

/// <summary>A board as a battle without a window sees it. Both players have the same.</summary>
sealed class BoardGeometry : IPositionProvider
{
    readonly List<UnitPosition> slots = [];
    readonly Dictionary<UnitPosition, Fix64Vector2> places = [];
    readonly Dictionary<UnitPosition, UnitSlotBuff> buffs = [];
    readonly Path[] paths;

    public BoardGeometry(Board board)
    {
        foreach (var (slot, place, buff) in board.Slots)
        {
            slots.Add(slot);
            places.Add(slot, new Fix64Vector2(place[0], place[1]));
            if (buff is not null)
                buffs.Add(slot, buff);
        }

        paths = [.. board.Paths.Select(corners => new Path(corners))];
    }

    public Fix64Vector2 GetUnitWorldPosition(UnitPosition unitPosition, PlayerId ownerId) => places[unitPosition];

    public Fix64Vector2 GetPathWorldPosition(Fix64 pathPosition, PlayerId ownerId, int pathId) =>
        paths[pathId].GetPoint((float)Fix64.Clamp(pathPosition, Fix64.Zero, Fix64.One));

    public bool TryGetOwnPathLength(int pathId, out Fix64 length)
    {
        var exists = pathId >= 0 && pathId < paths.Length;
        length = exists ? (Fix64)paths[pathId].Length : Fix64.Zero;
        return exists;
    }

    public IReadOnlyList<UnitPosition> GetUnitPositions(PlayerId playerId) => slots;

    public IReadOnlyList<UnitPosition> GetNeighbors(PlayerId playerId, UnitPosition position, NeighborDirections directions)
    {
        var cells = directions.GetNeighbors(position.GridPosition);
        return slots.FindAll(slot => slot.GridIndex == position.GridIndex && cells.Contains(slot.GridPosition));
    }

    public UnitSlotBuff? GetUnitSlotModifier(UnitPosition unitPosition, PlayerId ownerId) => buffs.GetValueOrDefault(unitPosition);
    public bool HasUnitSlotModifier(UnitPosition unitPosition, PlayerId ownerId) => buffs.ContainsKey(unitPosition);
    public int GetPathCount(PlayerId ownerId) => paths.Length;

    public void ShowUnitSlotHighlight(PlayerId playerId, UnitPosition unitPosition, bool show)
    {
    }

    sealed class Path(float[][] corners)
    {
        readonly float[] lengths =
            [.. corners.Zip(corners.Skip(1), (from, to) => MathF.Sqrt(MathF.Pow(to[0] - from[0], 2) + MathF.Pow(to[1] - from[1], 2)))];

        public float Length => lengths.Sum();

        public Fix64Vector2 GetPoint(float share)
        {
            var left = share * Length;
            var segment = 0;
            while (segment < lengths.Length - 1 && left > lengths[segment])
                left -= lengths[segment++];

            var t = Math.Min(left / lengths[segment], 1);
            return new Fix64Vector2(Mix(0), Mix(1));

            float Mix(int axis) => corners[segment][axis] + ((corners[segment + 1][axis] - corners[segment][axis]) * t);
        }
    }
}
