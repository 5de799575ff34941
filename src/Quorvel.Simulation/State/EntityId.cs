using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Identifies an entity of a battle by a number, assigned in order of creation, and by its owner.</summary>
public readonly struct EntityId(int value, PlayerId playerId) : IEquatable<EntityId>, IComparable<EntityId>, ICopyable<EntityId>
{
    /// <summary>Stands for no entity or, in filters, for any source. Not the default value, whose number is 0.</summary>
    public static readonly EntityId Invalid = new(-1, PlayerId.Invalid);

    public int Value { get; } = value;
    public PlayerId PlayerId { get; } = playerId;

    public static bool operator ==(EntityId left, EntityId right) => left.Equals(right);
    public static bool operator !=(EntityId left, EntityId right) => !left.Equals(right);

    /// <summary>Compares by order of creation, regardless of the owners.</summary>
    public static bool operator <(EntityId left, EntityId right) => left.Value < right.Value;
    public static bool operator >(EntityId left, EntityId right) => left.Value > right.Value;

    public bool Equals(EntityId other) => Value == other.Value && PlayerId == other.PlayerId;
    public override bool Equals(object? obj) => obj is EntityId other && Equals(other);
    public override int GetHashCode() => Value ^ PlayerId.GetHashCode();

    /// <summary>Orders by player first, so that both players' actions have the same order on every device.</summary>
    public int CompareTo(EntityId other)
    {
        var players = PlayerId.CompareTo(other.PlayerId);
        return players != 0 ? players : Value.CompareTo(other.Value);
    }

    public EntityId Copy() => this;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"Player {PlayerId} - Entity {Value}");
}
