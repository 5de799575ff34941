using Quorvel.Core;

namespace Quorvel.Simulation;

public enum NeighborDirections
{
    Orthogonal = 0,
    Diagonal = 1,
    All = 2,
}

public static class NeighborDirectionsExtensions
{
    static readonly NeighborDirection[] Orthogonal =
        [NeighborDirection.Up, NeighborDirection.Down, NeighborDirection.Left, NeighborDirection.Right];
    static readonly NeighborDirection[] Diagonal =
        [NeighborDirection.UpLeft, NeighborDirection.UpRight, NeighborDirection.DownLeft, NeighborDirection.DownRight];
    static readonly NeighborDirection[] All = [.. Orthogonal, .. Diagonal];

    /// <summary>The grid cells next to a cell, including cells outside the board.</summary>
    public static IntVector2[] GetNeighbors(this NeighborDirections directions, IntVector2 position)
    {
        var steps = directions switch
        {
            NeighborDirections.Orthogonal => Orthogonal,
            NeighborDirections.Diagonal => Diagonal,
            _ => All,
        };
        return Array.ConvertAll(steps, step => step.GetNeighbor(position));
    }

    /// <summary>The slots next to a position, in the order of the given list.</summary>
    public static List<UnitPosition> FindNeighbors(this NeighborDirections directions, List<UnitPosition> slots, UnitPosition position)
    {
        var cells = directions.GetNeighbors(position.GridPosition);
        return slots.FindAll(slot => slot.GridIndex == position.GridIndex && cells.Contains(slot.GridPosition));
    }
}
