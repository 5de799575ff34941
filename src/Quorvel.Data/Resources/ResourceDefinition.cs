namespace Quorvel.Data;

/// <summary>Something countable that a player owns: gold, trophies, the cards of a unit.</summary>
public sealed class ResourceDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    /// <summary>The <see cref="ResourceType"/> of a unit's cards, which have the ID of the unit.</summary>
    public const string UnitCardType = "unit_card";

    public const char CustomIndicator = '|';
    public const string DynamicCustomIndicator = "DYN|";
    public const string DynamicWonderResourceIndicator = "DYN_WONDER|";

    /// <summary>The behaviour of the resource, such as its cap and its regeneration.</summary>
    public List<ITrait> Traits { get; set; } = [];

    /// <summary>A category from the game design, such as a currency or <see cref="UnitCardType"/>.</summary>
    public string ResourceType { get; set; } = "";

    public T? GetTrait<T>() where T : class, ITrait
    {
        foreach (var trait in Traits)
        {
            if (trait is T found)
                return found;
        }

        return null;
    }

    /// <summary>Whether the ID is a placeholder for a good that differs between players.</summary>
    public static bool IsDynamicResource(string id) => id.StartsWith(DynamicCustomIndicator, StringComparison.Ordinal);

    public static bool IsDynamicWonderResource(string id) => id.StartsWith(DynamicWonderResourceIndicator, StringComparison.Ordinal);

    public static bool IsAnyDynamicResource(string id) => IsDynamicResource(id) || IsDynamicWonderResource(id);

    public static bool IsStaticResource(string id) => !IsAnyDynamicResource(id);

    public bool IsDynamicResource() => IsDynamicResource(DefinitionId);

    public bool IsDynamicWonderResource() => IsDynamicWonderResource(DefinitionId);

    public bool IsAnyDynamicResource() => IsAnyDynamicResource(DefinitionId);

    public bool IsStaticResource() => IsStaticResource(DefinitionId);
}

/// <summary>Compares resources by ID, for use as keys of collections.</summary>
public sealed class ResourceDefinitionComparer : IEqualityComparer<ResourceDefinition?>
{
    public bool Equals(ResourceDefinition? x, ResourceDefinition? y) =>
        ReferenceEquals(x, y) || (x is not null && x.Equals((GameDesignDefinition?)y));

    public int GetHashCode(ResourceDefinition? resource) => resource?.GetHashCode() ?? 0;
}
