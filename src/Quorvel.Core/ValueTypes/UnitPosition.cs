using System.Globalization;

namespace Quorvel.Core;

/// <summary>
/// A unit slot of a battle board. Equality includes the tutorial's lock, so pass on the board's own instances: a position rebuilt
/// from its coordinates doesn't match a locked slot.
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

    // Excludes the lock, which changes while positions are used as keys.
    public override int GetHashCode() => HashCode.Combine(GridIndex, GridPosition);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{GridIndex}/{GridPosition}");
}
