using System.Globalization;

namespace Quorvel.Core;

/// <summary>
/// One unit slot of a battle board. The tutorial's lock is part of what makes two positions equal, so hand on the board's own
/// objects: a position rebuilt from its numbers does not find a locked slot.
/// </summary>
public sealed class UnitPosition : IEquatable<UnitPosition>
{
    public static readonly UnitPosition UndefinedBoardPosition = new(-1, IntVector2.UndefinedBoardPosition, false);

    public UnitPosition()
    {
    }

    public UnitPosition(int gridIndex, IntVector2 gridPosition, bool lockedByTutorial)
    {
        GridIndex = gridIndex;
        GridPosition = gridPosition;
        LockedByTutorial = lockedByTutorial;
    }

    public int GridIndex { get; }
    public IntVector2 GridPosition { get; }
    public bool LockedByTutorial { get; set; }

    public static bool operator ==(UnitPosition? left, UnitPosition? right) => left is null ? right is null : left.Equals(right);
    public static bool operator !=(UnitPosition? left, UnitPosition? right) => !(left == right);

    public void SetLockedByTutorial(bool lockedByTutorial) => LockedByTutorial = lockedByTutorial;

    public bool Equals(UnitPosition? other) =>
        other is not null
        && GridIndex == other.GridIndex
        && GridPosition == other.GridPosition
        && LockedByTutorial == other.LockedByTutorial;

    public override bool Equals(object? obj) => Equals(obj as UnitPosition);

    // Without the lock: it changes while positions are keys.
    public override int GetHashCode() => HashCode.Combine(GridIndex, GridPosition);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{GridIndex}/{GridPosition}");
}
