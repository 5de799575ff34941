namespace Quorvel.Data;

/// <summary>Something that can be paid.</summary>
public interface ICostVO
{
    /// <summary>The id of what is paid.</summary>
    string CostId { get; }

    long Amount { get; }

    /// <summary>A cost of the same kind with another amount.</summary>
    ICostVO Copy(long newAmount);
}

/// <summary>An amount of a resource: owned, gained, or asked as a price.</summary>
public struct ResourceVO(ResourceDefinition definition, long amount = 0) : ICostVO, IEquatable<ResourceVO>
{
    /// <summary>Null only in a default value.</summary>
    public ResourceDefinition Definition { get; } = definition;

    public long Amount { get; set; } = amount;

    public readonly string DefinitionId => Definition?.DefinitionId!;
    public readonly string CostId => DefinitionId;

    public readonly ICostVO Copy(long newAmount) => new ResourceVO(Definition, newAmount);

    public readonly bool Equals(ResourceVO other) => Amount == other.Amount && DefinitionId == other.DefinitionId;

    public override readonly bool Equals(object? other) => other is ResourceVO resource && Equals(resource);

    public override readonly int GetHashCode() =>
        unchecked((DefinitionId?.GetHashCode(StringComparison.Ordinal) ?? 0) * 397) ^ Amount.GetHashCode();

    public static bool operator ==(ResourceVO left, ResourceVO right) => left.Equals(right);

    public static bool operator !=(ResourceVO left, ResourceVO right) => !left.Equals(right);

    public override readonly string ToString() => FormattableString.Invariant($"{Amount} {DefinitionId}");
}
