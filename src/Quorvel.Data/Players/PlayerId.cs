using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Who a player is, everywhere: in battle, in the castle and in the records.</summary>
public readonly struct PlayerId(string value) : IEquatable<PlayerId>, IComparable<PlayerId>, ISeedProvider
{
    public static readonly PlayerId Invalid = new("");

    public string Value { get; } = value;

    // Worked out anew: everything in a battle carries its owner's id, and a stored seed would make each of these twice as large.
    public long GetRandomSeed() => PseudoRandom.GetSeedFromString(Value);

    public bool Equals(PlayerId other) => string.Equals(Value, other.Value, StringComparison.Ordinal);

    public override bool Equals(object? other) => other is PlayerId id && Equals(id);

    public override int GetHashCode() => Value?.GetHashCode(StringComparison.Ordinal) ?? 0;

    /// <summary>
    /// A battle orders its entities and actions by player: the order must be the same on every device, whatever its language and whether
    /// it knows any.
    /// </summary>
    public int CompareTo(PlayerId other) => string.CompareOrdinal(Value, other.Value);

    public override string ToString() => Value;

    public static bool operator ==(PlayerId left, PlayerId right) => left.Equals(right);

    public static bool operator !=(PlayerId left, PlayerId right) => !left.Equals(right);

    public static implicit operator string(PlayerId id) => id.Value;
}
