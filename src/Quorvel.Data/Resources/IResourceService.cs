namespace Quorvel.Data;

/// <summary>The only service that changes the player's resources.</summary>
public interface IResourceService
{
    /// <summary>Sets a resource and the data of its traits, without a message.</summary>
    void InitResource(ResourceVO resource, List<ITraitData> traitData);

    /// <summary>Sets an amount from a record, without applying traits or the cap.</summary>
    void UpdateResource(ResourceVO resource, bool publishUpdate = true);

    /// <summary>Adds the resource's amount, or subtracts it if it is negative. The owned amount stays between 0 and the cap.</summary>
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

    /// <summary>Buys one resource with another. The caller must check first whether the player can afford it.</summary>
    void BuyResource(string wantedResource, string buyWithResource, long buyAmount, bool publishResourceUpdatedMessage = true);

    /// <inheritdoc cref="BuyResource"/>
    void BuyResources(List<ResourceVO> resources, string buyWithResource, bool publishResourceUpdatedMessage = true);

    /// <summary>Sets the amount to 0, and removes the data of the resource's traits.</summary>
    void ResetResource(string definitionId, bool publishResourceUpdatedMessage);
}
