namespace Quorvel.Data;

/// <summary>Defines how one type of cost is owned, priced and paid.</summary>
public interface ICostHandler
{
    Type HandledCostType { get; }

    long GetOwnedAmount(ICostVO cost);

    /// <summary>The price of the costs in the premium currency, as a negative number.</summary>
    long CalculatePremiumCost(IEnumerable<ICostVO> givenCosts);

    /// <summary>Replaces placeholders with the player's own goods.</summary>
    List<ICostVO> ResolveDynamic(IEnumerable<ICostVO> costs);

    bool IsAffordable(ICostVO costToPay);

    /// <summary>The missing amounts, as negative numbers.</summary>
    List<ICostVO> GetMissingCosts(IEnumerable<ICostVO> givenCosts);

    void PayCost(ICostVO costToPay, ResourceUpdateSource source);

    void RefundCost(ICostVO costToRefund, ResourceUpdateSource source);
}

/// <summary>Ignores the sign of an amount: a payment always subtracts, a refund always adds.</summary>
public sealed class ResourceCostHandler(IResourceService resourceService, IResourcesDataProvider resources) : ICostHandler
{
    public Type HandledCostType => typeof(ResourceVO);

    public long GetOwnedAmount(ICostVO cost) => resources.GetResourceAmount(cost.CostId);

    public long CalculatePremiumCost(IEnumerable<ICostVO> givenCosts) =>
        resources.CalculateResourceBuy([.. givenCosts.OfType<ResourceVO>()], ResourceIds.Premium)?.Amount ?? 0;

    public List<ICostVO> ResolveDynamic(IEnumerable<ICostVO> costs) => [.. resources.ResolveDynamicResource([.. costs.Cast<ResourceVO>()])];

    public bool IsAffordable(ICostVO costToPay) => resources.HasNeededResource((ResourceVO)costToPay);

    public List<ICostVO> GetMissingCosts(IEnumerable<ICostVO> givenCosts) =>
        [.. resources.GetMissingResources([.. givenCosts.OfType<ResourceVO>().Select(cost => new ResourceVO(cost.Definition, -Math.Abs(cost.Amount)))])];

    public void PayCost(ICostVO costToPay, ResourceUpdateSource source) =>
        resourceService.ModifyResource(costToPay.CostId, -Math.Abs(costToPay.Amount), source: source);

    public void RefundCost(ICostVO costToRefund, ResourceUpdateSource source) =>
        resourceService.ModifyResource(costToRefund.CostId, Math.Abs(costToRefund.Amount), source: source);
}
