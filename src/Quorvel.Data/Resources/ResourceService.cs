using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Changes the player's resources, applies their traits, and runs the regeneration timers.</summary>
public sealed class ResourceService : IResourceService
{
    readonly IMessageHubService messageHub;
    readonly ResourcesModel model;
    readonly IResourcesDataProvider resources;
    readonly IGameDefinitionDataProvider definitions;
    readonly IClock clock;
    readonly IDateTimeProvider time;
    readonly ILimitDataProvider limits;

    readonly Dictionary<string, BaseDelayedCall> delayedCalls = [];

    // Elapsed time of the periods in which resources reached their maximum, for those that continue from there.
    readonly Dictionary<string, TimeSpan> remainingTimes = [];

    public ResourceService(
        IMessageHubService messageHub,
        ResourcesModel model,
        IResourcesDataProvider resources,
        IGameDefinitionDataProvider definitions,
        IClock clock,
        IDateTimeProvider time,
        ILimitDataProvider limits)
    {
        this.messageHub = messageHub;
        this.model = model;
        this.resources = resources;
        this.definitions = definitions;
        this.clock = clock;
        this.time = time;
        this.limits = limits;
        messageHub.Subscribe<LimitMessages.LimitChangedMessage>(_ => UpdateResourceCapacities(), this);
    }

    public void InitResource(ResourceVO resource, List<ITraitData> traitData)
    {
        model.TraitData[resource.DefinitionId] = traitData;
        UpdateResource(resource, publishUpdate: false);
    }

    public void UpdateResource(ResourceVO resource, bool publishUpdate = true)
    {
        var previousAmount = model.Resources.GetValueOrDefault(resource.DefinitionId).Amount;
        model.Resources[resource.DefinitionId] = resource;
        UpdateResourceCapacity(resource.Definition);
        UpdateTimerAfterResourceUpdate(resource.Definition);
        if (publishUpdate)
            Publish(resource, resource.Amount - previousAmount);
    }

    public void ModifyResource(ResourceVO resource) => ModifyResource(resource, publishResourceUpdatedMessage: true);

    public void ModifyResource(
        ResourceVO resource,
        bool publishResourceUpdatedMessage,
        FlyingResourceOrigin? origin = null,
        ResourceUpdateSource source = ResourceUpdateSource.Undefined) =>
        ModifyResource(resource.DefinitionId, resource.Amount, publishResourceUpdatedMessage, source, origin);

    public void ModifyResource(
        ResourceDefinition definition,
        long amount,
        bool publishResourceUpdatedMessage = true,
        ResourceUpdateSource source = ResourceUpdateSource.Undefined,
        FlyingResourceOrigin? origin = null) =>
        ModifyResource(definition.DefinitionId, amount, publishResourceUpdatedMessage, source, origin);

    public void ModifyResource(
        string definitionId,
        long amount,
        bool publishResourceUpdatedMessage = true,
        ResourceUpdateSource source = ResourceUpdateSource.Undefined,
        FlyingResourceOrigin? origin = null)
    {
        var definition = definitions.GetOrCreate<ResourceDefinition>(definitionId);
        amount = ApplyTraitAmountChange(amount, definition);

        // Read after applying the traits, as what they unlock may have changed the resource.
        var resource = resources.GetResource(definitionId);
        var owned = resource.Amount;

        // If the cap has been lowered, the amount drops to it with the next change, even if that is a gain.
        var wanted = (Int128)owned + amount;
        var cap = GetResourceCap(definition, defaultCap: long.MaxValue);
        resource.Amount = wanted < 0 ? 0 : wanted > cap ? cap : (long)wanted;

        model.Resources[definitionId] = resource;
        UpdateTimerAfterResourceUpdate(definition);
        if (publishResourceUpdatedMessage)
            Publish(resource, resource.Amount - owned, source, origin);
    }

    public void BuyResource(string wantedResource, string buyWithResource, long buyAmount, bool publishResourceUpdatedMessage = true) =>
        Buy([new ResourceBuyVO(wantedResource, buyWithResource, buyAmount)], publishResourceUpdatedMessage);

    public void BuyResources(List<ResourceVO> resources, string buyWithResource, bool publishResourceUpdatedMessage = true) =>
        Buy(
            resources.ConvertAll(resource => new ResourceBuyVO(resource.DefinitionId, buyWithResource, resource.Amount)),
            publishResourceUpdatedMessage);

    public void ResetResource(string definitionId, bool publishResourceUpdatedMessage)
    {
        if (!model.Resources.TryGetValue(definitionId, out var resource))
            return;

        resource.Amount = 0;
        model.Resources[definitionId] = resource;
        model.TraitData.Remove(definitionId);
        if (publishResourceUpdatedMessage)
            Publish(resource, changeAmount: 0);
    }

    void Buy(List<ResourceBuyVO> purchases, bool publish)
    {
        foreach (var change in resources.CalculateResourceBuy(purchases))
            ModifyResource(change, publish);
    }

    long ApplyTraitAmountChange(long amount, ResourceDefinition definition)
    {
        var resource = resources.GetResource(definition.DefinitionId);
        foreach (var trait in definition.Traits)
        {
            if (resources.GetHandlerByTrait(trait) is not { } handler)
                continue;

            var data = resources.GetOrCreateTraitData(definition.DefinitionId, handler.TraitDataType);
            amount = handler.AmountChange(trait, data, resource, amount) ?? amount;
        }

        return amount;
    }

    long GetResourceCap(ResourceDefinition definition, long defaultCap)
    {
        if (definition.GetTrait<CappingTrait>() is { } capping)
            return capping.Max;

        return definition.GetTrait<DynamicLimitTrait>() is { } limited ? limits.GetLimit(limited.LimitDefinition.LimitType).Max : defaultCap;
    }

    void UpdateResourceCapacity(ResourceDefinition definition) =>
        model.Capacities[definition.DefinitionId] = GetResourceCap(definition, defaultCap: 0);

    void UpdateResourceCapacities()
    {
        foreach (var resource in model.Resources.Values)
            UpdateResourceCapacity(resource.Definition);

        messageHub.Publish(new ResourceMessages.ResourceCapacityUpdatedMessage());
    }

    /// <summary>The regeneration only runs while the resource is below its maximum.</summary>
    void UpdateTimerAfterResourceUpdate(ResourceDefinition definition)
    {
        var id = definition.DefinitionId;
        if (definition.GetTrait<RegeneratingTrait>() is not { } trait || model.GetTraitData<RegeneratingTraitData>(id) is not { } data)
            return;

        if (resources.GetResourceAmount(id) >= trait.MaxAmount)
            Pause(id, trait, data);
        else if (data.LastUpdate == DateTime.MinValue)
            data.LastUpdate = time.UtcNow - (trait.IsReset || !remainingTimes.Remove(id, out var elapsed) ? TimeSpan.Zero : elapsed);

        UpdateTimers(definition);
    }

    void Pause(string id, RegeneratingTrait trait, RegeneratingTraitData data)
    {
        if (!trait.IsReset && data.LastUpdate != DateTime.MinValue)
            remainingTimes.TryAdd(id, time.UtcNow - data.LastUpdate);

        data.LastUpdate = DateTime.MinValue;
    }

    void UpdateTimers(ResourceDefinition definition)
    {
        var id = definition.DefinitionId;
        if (delayedCalls.Remove(id, out var pending))
            clock.RemoveDelayedCall(pending);

        if (resources.GetNextResourceUpdateTime(id) is { } nextUpdate)
            delayedCalls[id] = clock.DelaySingleCall(OnResourceUpdateTime, nextUpdate, definition);
    }

    /// <summary>Adds the gains of all periods that have passed, as the game may have been suspended for hours.</summary>
    void OnResourceUpdateTime(ResourceDefinition definition)
    {
        var id = definition.DefinitionId;
        if (definition.GetTrait<RegeneratingTrait>() is not { } trait
            || model.GetTraitData<RegeneratingTraitData>(id) is not { } data
            || data.LastUpdate == DateTime.MinValue)
        {
            return;
        }

        var periods = (time.UtcNow - data.LastUpdate).Ticks / trait.Duration.Ticks;
        data.LastUpdate += TimeSpan.FromTicks(periods * trait.Duration.Ticks);
        ModifyResource(id, Math.Min(periods * trait.AmountPerDuration, trait.MaxAmount - resources.GetResourceAmount(id)));
    }

    void Publish(
        ResourceVO resource,
        long changeAmount,
        ResourceUpdateSource source = ResourceUpdateSource.Undefined,
        FlyingResourceOrigin? origin = null) =>
        messageHub.Publish(new ResourceMessages.ResourceUpdatedMessage(resource, changeAmount, source, origin));
}
