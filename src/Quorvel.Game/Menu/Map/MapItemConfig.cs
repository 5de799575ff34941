using System.Numerics;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Map;

/// <summary>The player's position on the map.</summary>
sealed class LadderState
{
    /// <summary>The index of the section, from the bottom.</summary>
    public int ActiveMapId { get; set; }

    /// <summary>Whether the player has just arrived from the section below.</summary>
    public bool HasArrived { get; set; }
}

/// <summary>One battle of a section. Its tokens count from the start of the current difficulty, as all difficulties share the map.</summary>
[AuthoredType]
sealed class MapStepConfig
{
    [Authored] public int RequiredResourceAmount { get; private set; }

    /// <summary>The pivot of the section to scroll to, so that this battle is well visible.</summary>
    [Authored] public Vector2 ScrollTargetPivot { get; private set; }

    public LadderStep? Step { get; set; }
}

[AuthoredType]
sealed class MapItemConfig
{
    [Authored] public List<MapStepConfig> Steps { get; private set; } = [];
    [Authored] public MapItemView MapItemView { get; private set; } = null!;

    /// <summary>The index from the bottom.</summary>
    public int MapId { get; set; }
    public LadderState MapState { get; set; } = null!;
}
