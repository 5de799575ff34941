using System.Numerics;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Map;

/// <summary>Where the player stands on the land.</summary>
sealed class LadderState
{
    /// <summary>The piece, counted from below.</summary>
    public int ActiveMapId { get; set; }

    /// <summary>He has just walked there, out of the piece below.</summary>
    public bool HasArrived { get; set; }
}

/// <summary>One battle of a piece. The same land serves each difficulty, so its tokens count from the start of the present one.</summary>
[AuthoredType]
sealed class MapStepConfig
{
    [Authored] public int RequiredResourceAmount { get; private set; }

    /// <summary>Where the list puts the piece so that this battle is seen best.</summary>
    [Authored] public Vector2 ScrollTargetPivot { get; private set; }

    public LadderStep? Step { get; set; }
}

[AuthoredType]
sealed class MapItemConfig
{
    [Authored] public List<MapStepConfig> Steps { get; private set; } = [];
    [Authored] public MapItemView MapItemView { get; private set; } = null!;

    /// <summary>Counted from below.</summary>
    public int MapId { get; set; }
    public LadderState MapState { get; set; } = null!;
}
