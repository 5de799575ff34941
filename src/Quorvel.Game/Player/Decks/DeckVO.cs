using Quorvel.Data;

namespace Quorvel.Decks;

/// <summary>Five slots for units, some of which may be empty.</summary>
public sealed class DeckVO : IEquatable<DeckVO>
{
    public const int SlotCount = 5;

    readonly UnitDefinition?[] slots = new UnitDefinition?[SlotCount];

    /// <param name="units">At most five; they fill the first slots.</param>
    public DeckVO(IReadOnlyList<UnitDefinition> units)
    {
        for (var i = 0; i < units.Count; i++)
            slots[i] = units[i];
    }

    /// <summary>The underlying array, not a copy.</summary>
    public UnitDefinition?[] AllSlots => slots;

    public static bool operator ==(DeckVO? left, DeckVO? right) => left is null ? right is null : left.Equals(right);
    public static bool operator !=(DeckVO? left, DeckVO? right) => !(left == right);

    public List<UnitDefinition> GetOccupiedSlots() => [.. slots.OfType<UnitDefinition>()];

    public bool Equals(DeckVO? other) => other is not null && slots.AsSpan().SequenceEqual(other.slots);
    public override bool Equals(object? obj) => Equals(obj as DeckVO);
    public override int GetHashCode() => slots.Aggregate(0, (hash, unit) => HashCode.Combine(hash, unit));
}
