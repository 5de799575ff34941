using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>One entity of a battle: a number that counts up in order of creation, and the player it belongs to.</summary>
public readonly struct EntityId(int value, PlayerId playerId) : IEquatable<EntityId>, IComparable<EntityId>, ICopyable<EntityId>
{
    /// <summary>No entity, or any source. The default value is something else: it is number 0 of nobody.</summary>
    public static readonly EntityId Invalid = new(-1, PlayerId.Invalid);

    public int Value { get; } = value;
    public PlayerId PlayerId { get; } = playerId;

    public static bool operator ==(EntityId left, EntityId right) => left.Equals(right);
    public static bool operator !=(EntityId left, EntityId right) => !left.Equals(right);

    /// <summary>Which of the two was made first, whoever owns them.</summary>
    public static bool operator <(EntityId left, EntityId right) => left.Value < right.Value;
    public static bool operator >(EntityId left, EntityId right) => left.Value > right.Value;

    public bool Equals(EntityId other) => Value == other.Value && PlayerId == other.PlayerId;
    public override bool Equals(object? obj) => obj is EntityId other && Equals(other);
    public override int GetHashCode() => Value ^ PlayerId.GetHashCode();

    /// <summary>By player first, so that the actions of two players keep one order on every device.</summary>
    public int CompareTo(EntityId other)
    {
        var players = PlayerId.CompareTo(other.PlayerId);
        return players != 0 ? players : Value.CompareTo(other.Value);
    }

    public EntityId Copy() => this;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"Player {PlayerId} - Entity {Value}");
}
