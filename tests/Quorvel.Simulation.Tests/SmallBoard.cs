namespace Quorvel.Simulation.Tests;

/// <summary>A board of 3 × 5 slots with one straight path of 8 world units beside them. Both players have the same.</summary>
sealed class SmallBoard : IPositionProvider
{
    const int Columns = 3;
    const int Rows = 5;
    const int PathLength = 8;

    readonly List<UnitPosition> slots = [];

    public SmallBoard()
    {
        for (var y = 0; y < Rows; y++)
        {
            for (var x = 0; x < Columns; x++)
                slots.Add(new UnitPosition(0, new IntVector2(x, y), false));
        }
    }

    public Dictionary<UnitPosition, UnitSlotBuff> Buffs { get; } = [];

    public Fix64Vector2 GetUnitWorldPosition(UnitPosition unitPosition, PlayerId ownerId) =>
        new((Fix64)unitPosition.GridPosition.X, (Fix64)unitPosition.GridPosition.Y);

    public Fix64Vector2 GetPathWorldPosition(Fix64 pathPosition, PlayerId ownerId, int pathId) => new(Columns, PathLength * pathPosition);

    public bool TryGetOwnPathLength(int pathId, out Fix64 length)
    {
        length = pathId == 0 ? PathLength : 0;
        return pathId == 0;
    }

    public IReadOnlyList<UnitPosition> GetUnitPositions(PlayerId playerId) => slots;

    public IReadOnlyList<UnitPosition> GetNeighbors(PlayerId playerId, UnitPosition position, NeighborDirections directions) =>
        slots.FindAll(slot => slot != position && IsNext(slot.GridPosition - position.GridPosition, directions));

    public UnitSlotBuff? GetUnitSlotModifier(UnitPosition unitPosition, PlayerId ownerId) => Buffs.GetValueOrDefault(unitPosition);
    public bool HasUnitSlotModifier(UnitPosition unitPosition, PlayerId ownerId) => Buffs.ContainsKey(unitPosition);

    public void ShowUnitSlotHighlight(PlayerId playerId, UnitPosition unitPosition, bool show)
    {
    }

    public int GetPathCount(PlayerId ownerId) => 1;

    static bool IsNext(IntVector2 step, NeighborDirections directions) => directions switch
    {
        NeighborDirections.Orthogonal => step.SqrMagnitude == 1,
        NeighborDirections.Diagonal => step.SqrMagnitude == 2,
        _ => step.SqrMagnitude <= 2,
    };
}
