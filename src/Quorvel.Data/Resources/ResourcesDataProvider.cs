using Quorvel.Core;

namespace Quorvel.Data;

public sealed class ResourcesDataProvider(
    IGameDefinitionDataProvider definitions,
    ResourcesModel model,
    IPlayersDataProvider players,
    IDateTimeProvider time,
    Lazy<IReadOnlyList<ITraitHandler>> traitHandlers) : IResourcesDataProvider
{
    readonly HandlersByClass<ITraitHandler> handlersByTrait = new(traitHandlers, handler => handler.HandledTraitType);

    public static string GetDynamicGoodDefinitionId(string ageDefinitionId, int goodNumber) =>
        FormattableString.Invariant($"{ResourceDefinition.DynamicCustomIndicator}{ageDefinitionId}_Good{goodNumber}");

    public List<ResourceDefinition> GetAllDefinitions() =>
        [.. definitions.GetAll<ResourceDefinition>().Where(definition => definition.IsStaticResource())];

    public List<ResourceVO> GetAllResources() => model.GetAllResources();

    public ResourceVO GetResource(string definitionId) => model.Resources.TryGetValue(definitionId, out var resource)
        ? resource
        : new ResourceVO(definitions.GetOrCreate<ResourceDefinition>(definitionId));

    public long GetResourceAmount(string definitionId) => GetResource(definitionId).Amount;

    public long GetResourceAmount(ResourceDefinition definition) => GetResourceAmount(definition.DefinitionId);

    public long GetResourceCapacity(string definitionId) => model.GetResourceCapacity(definitionId);

    public bool HasEnoughCapacity(ResourceVO resource) => HasEnoughCapacity(resource.DefinitionId, resource.Amount);

    public bool HasEnoughCapacity(string definitionId, long amount)
    {
        var capacity = GetResourceCapacity(definitionId);
        return capacity == 0 || (Int128)GetResourceAmount(definitionId) + amount <= capacity;
    }

    public bool HasNeededResource(ResourceVO resource) => GetResourceAmount(resource.DefinitionId) >= Int128.Abs(resource.Amount);

    public bool HasNeededResources(IReadOnlyList<ResourceVO> resources) => resources.All(HasNeededResource);

    public List<ResourceVO> GetMissingResources(List<ResourceVO> resourceCosts) =>
    [
        .. resourceCosts
            .Where(cost => !HasNeededResource(cost))
            .Select(cost => new ResourceVO(cost.Definition, GetResourceAmount(cost.DefinitionId) + cost.Amount)),
    ];

    public DateTime? GetLastResourceUpdateTime(string definitionId) => GetRegeneration(definitionId)?.Data.LastUpdate;

    public DateTime? GetNextResourceUpdateTime(string definitionId) =>
        GetRegeneration(definitionId) is var (trait, data) && data.LastUpdate != DateTime.MinValue && GetResourceAmount(definitionId) < trait.MaxAmount
            ? data.LastUpdate + trait.Duration
            : null;

    public DateTime? GetRegeneratingResourceFullTime(string definitionId)
    {
        if (GetRegeneration(definitionId) is not var (trait, data))
            return null;

        var missing = trait.MaxAmount - GetResourceAmount(definitionId);
        if (missing <= 0)
            return null;

        // A resource that gains nothing is never full. In that case, the end of the next period is returned.
        var periods = trait.AmountPerDuration > 0 ? (missing + trait.AmountPerDuration - 1) / trait.AmountPerDuration : 1;
        return data.LastUpdate + TimeSpan.FromTicks(periods * trait.Duration.Ticks);
    }

    public ResourceVO? CalculateResourceBuy(string wantedResource, string buyWithResource, long buyAmount)
    {
        var wanted = definitions.GetOrCreate<ResourceDefinition>(wantedResource);
        return wanted.Traits.OfType<ConversionTrait>().Any(conversion => conversion.Resource == buyWithResource)
            ? new ResourceVO(definitions.GetOrCreate<ResourceDefinition>(buyWithResource), -buyAmount)
            : null;
    }

    public List<ResourceVO> CalculateResourceBuy(List<ResourceBuyVO> buyResources)
    {
        // In the order in which the purchases name the resources, as the changes are shown one after another.
        var totals = new OrderedDictionary<string, ResourceVO>();
        foreach (var purchase in buyResources)
        {
            var amount = Math.Abs(purchase.Amount);
            if (CalculateResourceBuy(purchase.WantedResource, purchase.BuyWithResource, amount) is not { Amount: not 0 } price)
                continue;

            Add(new ResourceVO(definitions.GetOrCreate<ResourceDefinition>(purchase.WantedResource), amount));
            Add(price);
        }

        return [.. totals.Values];

        void Add(ResourceVO change)
        {
            change.Amount += totals.GetValueOrDefault(change.DefinitionId).Amount;
            totals[change.DefinitionId] = change;
        }
    }

    public ResourceVO? CalculateResourceBuy(List<ResourceVO> resources, string buyWithResource)
    {
        var purchases = resources.ConvertAll(resource => new ResourceBuyVO(resource.DefinitionId, buyWithResource, resource.Amount));
        foreach (var change in CalculateResourceBuy(purchases))
        {
            if (change.DefinitionId == buyWithResource)
                return change;
        }

        return null;
    }

    public ResourceVO? CalculateResourceBuy(ResourceVO resource, string buyWithResource) =>
        CalculateResourceBuy([resource], buyWithResource);

    public Dictionary<string, long> CalculateInvestedPremium(List<ResourceVO> buyResources) => buyResources.ToDictionary(
        resource => resource.DefinitionId,
        resource => Math.Abs(CalculateResourceBuy(resource.DefinitionId, ResourceIds.Premium, Math.Abs(resource.Amount))?.Amount ?? 0));

    public List<ResourceVO> ResolveDynamicResource(List<ResourceVO> resources) => resources.ConvertAll(resource =>
        resource.Definition.IsDynamicResource() ? new ResourceVO(ResolveDynamicResource(resource.DefinitionId)!, resource.Amount) : resource);

    public ResourceDefinition? ResolveDynamicResource(string? dynamicResourceId)
    {
        if (string.IsNullOrEmpty(dynamicResourceId))
            return null;

        var id = dynamicResourceId;
        if (ResourceDefinition.IsDynamicResource(id) && players.GetOwnPlayer().PlayerSpecific.Goods.TryGetValue(id, out var good))
            id = good;

        return definitions.GetOrCreate<ResourceDefinition>(id);
    }

    public long CalculateSkipCostFromCompletionTime(DateTime completionTime, Func<TimeSpan, ResourceVO> skipCostCalculator) =>
        skipCostCalculator(completionTime - time.UtcNow).Amount;

    public bool IsTradeable(ResourceVO resource) => resource.Definition.GetTrait<TradingTrait>() is not null;

    public bool IsConvertible(ResourceVO resource) => resource.Definition.GetTrait<ConversionTrait>() is not null;

    public int GetAmountUntilMax(string definitionId)
    {
        var resource = GetResource(definitionId);
        var maxAmount = resource.Definition.GetTrait<RegeneratingTrait>()?.MaxAmount ?? 0;
        return (int)Math.Clamp(maxAmount - resource.Amount, 0, int.MaxValue);
    }

    public T? GetOrCreateTraitData<T>(string definitionId) where T : class, ITraitData => (T?)GetOrCreateTraitData(definitionId, typeof(T));

    public ITraitData? GetOrCreateTraitData(string definitionId, Type traitDataType)
    {
        if (GetHandlerByTraitData(traitDataType) is not { } handler)
            return null;

        if (model.GetTraitData(definitionId, traitDataType) is { } known)
            return known;

        var data = handler.InitializeData();
        if (data is not null)
            model.AddTraitData(definitionId, data);

        return data;
    }

    public ITraitHandler? GetHandlerByTrait(ITrait trait) => handlersByTrait.Find(trait.GetType());

    public ITraitHandler? GetHandlerByTraitData(Type traitDataType) =>
        handlersByTrait.All.FirstOrDefault(handler => handler.TraitDataType == traitDataType);

    (RegeneratingTrait Trait, RegeneratingTraitData Data)? GetRegeneration(string definitionId) =>
        GetResource(definitionId).Definition.GetTrait<RegeneratingTrait>() is { } trait
        && model.GetTraitData<RegeneratingTraitData>(definitionId) is { } data
            ? (trait, data)
            : null;
}
