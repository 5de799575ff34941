using Quorvel.Core;

namespace Quorvel.Simulation;

public enum NeighborDirection
{
    Up = 0,
    Right = 1,
    Down = 2,
    Left = 3,
    UpLeft = 4,
    UpRight = 5,
    DownLeft = 6,
    DownRight = 7,
}

public static class NeighborDirectionExtensions
{
    public static IntVector2 ToOffset(this NeighborDirection direction) => direction switch
    {
        NeighborDirection.Up => new(0, 1),
        NeighborDirection.Right => new(1, 0),
        NeighborDirection.Down => new(0, -1),
        NeighborDirection.Left => new(-1, 0),
        NeighborDirection.UpLeft => new(-1, 1),
        NeighborDirection.UpRight => new(1, 1),
        NeighborDirection.DownLeft => new(-1, -1),
        NeighborDirection.DownRight => new(1, -1),
        _ => throw new ArgumentOutOfRangeException(nameof(direction), $"Unknown direction {direction}"),
    };

    public static IntVector2 GetNeighbor(this NeighborDirection direction, IntVector2 position) => position + direction.ToOffset();
}
