namespace Quorvel.Simulation;

/// <summary>Where a unit came from when it was merged or changed. Units share these records.</summary>
public sealed class ChangeContext(bool wasMerged, string? unitDefinitionIdA, string? unitDefinitionIdB, EntityId? sourceEntityId = null)
{
    /// <summary>Of units that were neither merged nor changed.</summary>
    public static readonly ChangeContext Default = new(false, null, null);

    public bool WasMerged { get; } = wasMerged;

    /// <summary>The unit that was moved, sold or changed.</summary>
    public string? UnitDefinitionIdA { get; } = unitDefinitionIdA;

    /// <summary>The unit it was dropped on.</summary>
    public string? UnitDefinitionIdB { get; } = unitDefinitionIdB;

    public EntityId SourceEntityId { get; } = sourceEntityId ?? EntityId.Invalid;

    /// <summary>How many of the two units were of that kind.</summary>
    public int GetMergedUnitsOfSameType(string unitDefinitionId)
    {
        var count = UnitDefinitionIdA == unitDefinitionId ? 1 : 0;
        return !string.IsNullOrEmpty(UnitDefinitionIdB) && UnitDefinitionIdB == unitDefinitionId ? count + 1 : count;
    }
}
