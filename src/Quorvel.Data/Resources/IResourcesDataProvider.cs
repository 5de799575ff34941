namespace Quorvel.Data;

/// <summary>Read access to the player's resources, and to the prices of resources.</summary>
public interface IResourcesDataProvider
{
    /// <summary>All resources of the game design except placeholders.</summary>
    List<ResourceDefinition> GetAllDefinitions();

    List<ResourceVO> GetAllResources();

    /// <summary>The player's amount of the resource; 0 if the player never had any.</summary>
    ResourceVO GetResource(string definitionId);

    long GetResourceAmount(string definitionId);

    long GetResourceAmount(ResourceDefinition definition);

    /// <summary>The capacity for the resource; 0 if there is no limit.</summary>
    long GetResourceCapacity(string definitionId);

    bool HasEnoughCapacity(ResourceVO resource);

    bool HasEnoughCapacity(string definitionId, long amount);

    /// <summary>Whether the player owns that much, regardless of the amount's sign.</summary>
    bool HasNeededResource(ResourceVO resource);

    bool HasNeededResources(IReadOnlyList<ResourceVO> resources);

    /// <summary>The missing amounts, as negative numbers. The costs must be negative too.</summary>
    List<ResourceVO> GetMissingResources(List<ResourceVO> resourceCosts);

    DateTime? GetLastResourceUpdateTime(string definitionId);

    DateTime? GetNextResourceUpdateTime(string definitionId);

    /// <summary>When a regenerating resource will be full.</summary>
    DateTime? GetRegeneratingResourceFullTime(string definitionId);

    /// <summary>The total price, as a negative amount. Null if none of it can be bought.</summary>
    ResourceVO? CalculateResourceBuy(List<ResourceVO> resources, string buyWithResource);

    /// <inheritdoc cref="CalculateResourceBuy(List{ResourceVO}, string)"/>
    ResourceVO? CalculateResourceBuy(ResourceVO resource, string buyWithResource);

    /// <summary>The changes made by purchases: positive amounts of what is bought, negative ones of what it is paid with.</summary>
    List<ResourceVO> CalculateResourceBuy(List<ResourceBuyVO> buyResources);

    /// <inheritdoc cref="CalculateResourceBuy(List{ResourceVO}, string)"/>
    ResourceVO? CalculateResourceBuy(string wantedResource, string buyWithResource, long buyAmount);

    /// <summary>The price of each resource in the premium currency.</summary>
    Dictionary<string, long> CalculateInvestedPremium(List<ResourceVO> buyResources);

    /// <summary>Replaces placeholders with the player's own goods.</summary>
    List<ResourceVO> ResolveDynamicResource(List<ResourceVO> resources);

    /// <inheritdoc cref="ResolveDynamicResource(List{ResourceVO})"/>
    ResourceDefinition? ResolveDynamicResource(string? dynamicResourceId);

    long CalculateSkipCostFromCompletionTime(DateTime completionTime, Func<TimeSpan, ResourceVO> skipCostCalculator);

    bool IsTradeable(ResourceVO resource);

    bool IsConvertible(ResourceVO resource);

    /// <summary>The amount until the resource stops regenerating.</summary>
    int GetAmountUntilMax(string definitionId);

    T? GetOrCreateTraitData<T>(string definitionId) where T : class, ITraitData;

    ITraitData? GetOrCreateTraitData(string definitionId, Type traitDataType);

    ITraitHandler? GetHandlerByTrait(ITrait trait);
}

/// <summary>A purchase: an amount of one resource, paid with another.</summary>
public sealed record ResourceBuyVO(string WantedResource, string BuyWithResource, long Amount);
