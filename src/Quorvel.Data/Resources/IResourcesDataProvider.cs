namespace Quorvel.Data;

/// <summary>Answers questions about what the player owns and can pay.</summary>
public interface IResourcesDataProvider
{
    /// <summary>Every resource of the game design but the placeholders.</summary>
    List<ResourceDefinition> GetAllDefinitions();

    List<ResourceVO> GetAllResources();

    /// <summary>What the player owns of it; amount 0 for a resource he never had.</summary>
    ResourceVO GetResource(string definitionId);

    long GetResourceAmount(string definitionId);

    long GetResourceAmount(ResourceDefinition definition);

    /// <summary>How much of it fits; 0 when there is no limit.</summary>
    long GetResourceCapacity(string definitionId);

    bool HasEnoughCapacity(ResourceVO resource);

    bool HasEnoughCapacity(string definitionId, long amount);

    /// <summary>The player owns that much, whatever the sign of the cost's amount.</summary>
    bool HasNeededResource(ResourceVO resource);

    bool HasNeededResources(IReadOnlyList<ResourceVO> resources);

    /// <summary>What is missing for costs with negative amounts: each shortfall, negative too.</summary>
    List<ResourceVO> GetMissingResources(List<ResourceVO> resourceCosts);

    DateTime? GetLastResourceUpdateTime(string definitionId);

    DateTime? GetNextResourceUpdateTime(string definitionId);

    /// <summary>When a resource that regenerates will be full.</summary>
    DateTime? GetRegeneratingResourceFullTime(string definitionId);

    /// <summary>The whole price, as a negative amount; nothing when none of it is for sale.</summary>
    ResourceVO? CalculateResourceBuy(List<ResourceVO> resources, string buyWithResource);

    /// <inheritdoc cref="CalculateResourceBuy(List{ResourceVO}, string)"/>
    ResourceVO? CalculateResourceBuy(ResourceVO resource, string buyWithResource);

    /// <summary>What purchases change: positive amounts of what is bought, negative ones of what pays.</summary>
    List<ResourceVO> CalculateResourceBuy(List<ResourceBuyVO> buyResources);

    /// <inheritdoc cref="CalculateResourceBuy(List{ResourceVO}, string)"/>
    ResourceVO? CalculateResourceBuy(string wantedResource, string buyWithResource, long buyAmount);

    /// <summary>What each resource costs in the premium currency.</summary>
    Dictionary<string, long> CalculateInvestedPremium(List<ResourceVO> buyResources);

    /// <summary>Puts the player's own goods in the place of placeholders.</summary>
    List<ResourceVO> ResolveDynamicResource(List<ResourceVO> resources);

    /// <inheritdoc cref="ResolveDynamicResource(List{ResourceVO})"/>
    ResourceDefinition? ResolveDynamicResource(string? dynamicResourceId);

    long CalculateSkipCostFromCompletionTime(DateTime completionTime, Func<TimeSpan, ResourceVO> skipCostCalculator);

    bool IsTradeable(ResourceVO resource);

    bool IsConvertible(ResourceVO resource);

    /// <summary>How much a resource still regenerates.</summary>
    int GetAmountUntilMax(string definitionId);

    T? GetOrCreateTraitData<T>(string definitionId) where T : class, ITraitData;

    ITraitData? GetOrCreateTraitData(string definitionId, Type traitDataType);

    ITraitHandler? GetHandlerByTrait(ITrait trait);
}

/// <summary>One purchase: an amount of a resource, paid with another.</summary>
public sealed record ResourceBuyVO(string WantedResource, string BuyWithResource, long Amount);
