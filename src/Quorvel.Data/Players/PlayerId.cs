using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Identifies a player everywhere: in battle, in the castle and in the records.</summary>
public readonly struct PlayerId(string value) : IEquatable<PlayerId>, IComparable<PlayerId>, ISeedProvider
{
    public static readonly PlayerId Invalid = new("");

    public string Value { get; } = value;

    // Not cached: everything in a battle holds its owner's ID, and a stored seed would double the size of each.
    public long GetRandomSeed() => PseudoRandom.GetSeedFromString(Value);

    public bool Equals(PlayerId other) => string.Equals(Value, other.Value, StringComparison.Ordinal);

    public override bool Equals(object? other) => other is PlayerId id && Equals(id);

    public override int GetHashCode() => Value?.GetHashCode(StringComparison.Ordinal) ?? 0;

    /// <summary>Battles sort entities and actions by player, so the order must be the same on every device, regardless of its language or whether it has culture data.</summary>
    public int CompareTo(PlayerId other) => string.CompareOrdinal(Value, other.Value);

    public override string ToString() => Value;

    public static bool operator ==(PlayerId left, PlayerId right) => left.Equals(right);

    public static bool operator !=(PlayerId left, PlayerId right) => !left.Equals(right);

    public static implicit operator string(PlayerId id) => id.Value;
}
