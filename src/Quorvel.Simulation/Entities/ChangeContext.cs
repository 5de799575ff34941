namespace Quorvel.Simulation;

/// <summary>Describes the merge, change or sale that created or removed a unit. Immutable and shared between units.</summary>
public sealed class ChangeContext(bool wasMerged, string? unitDefinitionIdA, string? unitDefinitionIdB, EntityId? sourceEntityId = null)
{
    /// <summary>For units that were neither merged nor changed.</summary>
    public static readonly ChangeContext Default = new(false, null, null);

    public bool WasMerged { get; } = wasMerged;

    /// <summary>The unit that was moved onto another, sold or changed.</summary>
    public string? UnitDefinitionIdA { get; } = unitDefinitionIdA;

    /// <summary>The unit that the first one was merged into.</summary>
    public string? UnitDefinitionIdB { get; } = unitDefinitionIdB;

    public EntityId SourceEntityId { get; } = sourceEntityId ?? EntityId.Invalid;

    /// <summary>How many of the two units were of this kind.</summary>
    public int GetMergedUnitsOfSameType(string unitDefinitionId)
    {
        var count = UnitDefinitionIdA == unitDefinitionId ? 1 : 0;
        return !string.IsNullOrEmpty(UnitDefinitionIdB) && UnitDefinitionIdB == unitDefinitionId ? count + 1 : count;
    }
}
