using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>Lays out the slots below it. They are counted from its first child, row by row.</summary>
public sealed class UnitPositionGrid : Component
{
    [Authored(From = Search.Self)] GridGroup grid = null!;

    /// <summary>In slots.</summary>
    public IntVector2 GetSize()
    {
        var columns = grid.ConstraintCount;
        return new(columns, (Transform.ChildCount + columns - 1) / columns);
    }
}
