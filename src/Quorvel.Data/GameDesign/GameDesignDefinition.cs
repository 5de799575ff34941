namespace Quorvel.Data;

/// <summary>
/// A record of the game design. If another record references it first, it is created empty and
/// filled later, so that there is one shared instance per class and ID.
/// </summary>
public abstract class GameDesignDefinition(string definitionId) : IEquatable<GameDesignDefinition>, IComparable<GameDesignDefinition>
{
    public string DefinitionId { get; } = definitionId;

    /// <summary>Whether a record has filled the definition. Otherwise it is only referenced by others.</summary>
    public bool IsDescribed { get; set; }

    /// <summary>Compares class and ID, as a unit and a spell may have the same ID.</summary>
    public override bool Equals(object? other) =>
        ReferenceEquals(this, other) || (other is GameDesignDefinition definition && definition.GetType() == GetType() && Equals(definition));

    /// <summary>Compares the IDs only, for callers that know the class.</summary>
    public bool Equals(GameDesignDefinition? other) =>
        other is not null && string.Equals(DefinitionId, other.DefinitionId, StringComparison.Ordinal);

    public override int GetHashCode() => DefinitionId?.GetHashCode(StringComparison.Ordinal) ?? 0;

    public int CompareTo(GameDesignDefinition? other) => other is null ? 1 : string.CompareOrdinal(DefinitionId, other.DefinitionId);

    public static bool operator ==(GameDesignDefinition? left, GameDesignDefinition? right) =>
        left?.Equals((object?)right) ?? right is null;

    public static bool operator !=(GameDesignDefinition? left, GameDesignDefinition? right) => !(left == right);

    public override string ToString() => $"{GetType().Name} {DefinitionId}";
}
