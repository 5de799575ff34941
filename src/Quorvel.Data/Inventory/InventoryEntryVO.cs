namespace Quorvel.Data;

/// <summary>How many of a thing the player has in his inventory.</summary>
public readonly struct InventoryEntryVO(GameDesignDefinition? definition, List<ITraitData>? traits = null, long amount = 0)
    : IEquatable<InventoryEntryVO>
{
    /// <summary>None for an entry that a record names without saying what it is.</summary>
    public GameDesignDefinition? Definition { get; } = definition;

    public long Amount { get; } = amount;
    public List<ITraitData>? Traits { get; } = traits;
    public string? DefinitionId => Definition?.DefinitionId;

    public bool Equals(InventoryEntryVO other) => Amount == other.Amount && DefinitionId == other.DefinitionId;

    public override bool Equals(object? other) => other is InventoryEntryVO entry && Equals(entry);

    public override int GetHashCode() => unchecked((DefinitionId?.GetHashCode(StringComparison.Ordinal) ?? 0) * 397) ^ Amount.GetHashCode();

    public static bool operator ==(InventoryEntryVO left, InventoryEntryVO right) => left.Equals(right);

    public static bool operator !=(InventoryEntryVO left, InventoryEntryVO right) => !left.Equals(right);
}
