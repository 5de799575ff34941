namespace Quorvel.Data;

/// <summary>
/// One record of game design, named by its id. A definition is created empty when another record names it first and
/// filled in place later, so everybody shares one object per class and id.
/// </summary>
public abstract class GameDesignDefinition(string definitionId) : IEquatable<GameDesignDefinition>, IComparable<GameDesignDefinition>
{
    public string DefinitionId { get; } = definitionId;

    /// <summary>Some record has filled it. Without one it is only a name that others mention.</summary>
    public bool IsDescribed { get; set; }

    /// <summary>A unit and a spell of the same id are two things: here the classes count.</summary>
    public override bool Equals(object? other) =>
        ReferenceEquals(this, other) || (other is GameDesignDefinition definition && definition.GetType() == GetType() && Equals(definition));

    /// <summary>Compares the ids alone, for callers that know what kind of definition they hold.</summary>
    public bool Equals(GameDesignDefinition? other) =>
        other is not null && string.Equals(DefinitionId, other.DefinitionId, StringComparison.Ordinal);

    public override int GetHashCode() => DefinitionId?.GetHashCode(StringComparison.Ordinal) ?? 0;

    public int CompareTo(GameDesignDefinition? other) => other is null ? 1 : string.CompareOrdinal(DefinitionId, other.DefinitionId);

    public static bool operator ==(GameDesignDefinition? left, GameDesignDefinition? right) =>
        left?.Equals((object?)right) ?? right is null;

    public static bool operator !=(GameDesignDefinition? left, GameDesignDefinition? right) => !(left == right);

    public override string ToString() => $"{GetType().Name} {DefinitionId}";
}
