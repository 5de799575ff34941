using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>Lays out its child slots, which are numbered row by row.</summary>
public sealed class UnitPositionGrid : Component
{
    [Authored(From = Search.Self)] GridGroup grid = null!;

    /// <summary>Columns and rows.</summary>
    public IntVector2 GetSize()
    {
        var columns = grid.ConstraintCount;
        return new(columns, (Transform.ChildCount + columns - 1) / columns);
    }
}
