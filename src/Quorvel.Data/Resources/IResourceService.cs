namespace Quorvel.Data;

/// <summary>The only writer of what the player owns.</summary>
public interface IResourceService
{
    /// <summary>Takes over a resource and the data of its traits, silently.</summary>
    void InitResource(ResourceVO resource, List<ITraitData> traitData);

    /// <summary>Overwrites an amount as a record gives it: no trait has a say, and no cap applies.</summary>
    void UpdateResource(ResourceVO resource, bool publishUpdate = true);

    /// <summary>Adds the resource's amount, or takes it when it is negative. What is owned stays between 0 and the cap.</summary>
    void ModifyResource(ResourceVO resource);

    /// <inheritdoc cref="ModifyResource(ResourceVO)"/>
    void ModifyResource(
        ResourceVO resource,
        bool publishResourceUpdatedMessage,
        FlyingResourceOrigin? origin = null,
        ResourceUpdateSource source = ResourceUpdateSource.Undefined);

    /// <inheritdoc cref="ModifyResource(ResourceVO)"/>
    void ModifyResource(
        string definitionId,
        long amount,
        bool publishResourceUpdatedMessage = true,
        ResourceUpdateSource source = ResourceUpdateSource.Undefined,
        FlyingResourceOrigin? origin = null);

    /// <inheritdoc cref="ModifyResource(ResourceVO)"/>
    void ModifyResource(
        ResourceDefinition definition,
        long amount,
        bool publishResourceUpdatedMessage = true,
        ResourceUpdateSource source = ResourceUpdateSource.Undefined,
        FlyingResourceOrigin? origin = null);

    /// <summary>Buys one resource with another. Whether the player can pay is for the caller to ask first.</summary>
    void BuyResource(string wantedResource, string buyWithResource, long buyAmount, bool publishResourceUpdatedMessage = true);

    /// <inheritdoc cref="BuyResource"/>
    void BuyResources(List<ResourceVO> resources, string buyWithResource, bool publishResourceUpdatedMessage = true);

    /// <summary>Back to 0, with nothing remembered by its traits.</summary>
    void ResetResource(string definitionId, bool publishResourceUpdatedMessage);
}
