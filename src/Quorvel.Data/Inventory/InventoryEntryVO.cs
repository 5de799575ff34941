namespace Quorvel.Data;

/// <summary>How many of an item the player has.</summary>
public readonly struct InventoryEntryVO(GameDesignDefinition? definition, List<ITraitData>? traits = null, long amount = 0)
    : IEquatable<InventoryEntryVO>
{
    /// <summary>Null if a record names the entry without its type.</summary>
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
