namespace Quorvel.Data;

/// <summary>Provides information about costs of any type.</summary>
public interface ICostDataProvider
{
    /// <summary>Throws if there is no handler for the type, which is a programming error.</summary>
    ICostHandler GetCostHandler(Type costType);

    long GetOwnedAmount(ICostVO cost);

    /// <inheritdoc cref="ICostHandler.CalculatePremiumCost"/>
    long CalculatePremiumCost(IEnumerable<ICostVO> givenCosts);

    bool IsAffordable(ICostVO cost);

    bool IsAffordable(IEnumerable<ICostVO> costs);

    /// <inheritdoc cref="ICostHandler.GetMissingCosts"/>
    List<ICostVO> GetMissingCosts(IEnumerable<ICostVO> givenCosts);

    /// <inheritdoc cref="ICostHandler.ResolveDynamic"/>
    List<ICostVO> ResolveDynamic(IEnumerable<ICostVO> costs);
}

public sealed class CostDataProvider(Lazy<IReadOnlyList<ICostHandler>> costHandlers) : ICostDataProvider
{
    readonly HandlersByClass<ICostHandler> handlers = new(costHandlers, handler => handler.HandledCostType);

    /// <exception cref="ArgumentException">There already is a handler for that type of cost.</exception>
    public void AddCostHandler(ICostHandler handler) => handlers.Add(handler);

    public ICostHandler GetCostHandler(Type costType) =>
        handlers.Find(costType) ?? throw new InvalidOperationException($"There is no handler for costs of type {costType.Name}.");

    public long GetOwnedAmount(ICostVO cost) => GetCostHandler(cost.GetType()).GetOwnedAmount(cost);

    public long CalculatePremiumCost(IEnumerable<ICostVO> givenCosts) =>
        givenCosts.GroupBy(cost => cost.GetType()).Sum(costs => GetCostHandler(costs.Key).CalculatePremiumCost(costs));

    public bool IsAffordable(ICostVO cost) => GetCostHandler(cost.GetType()).IsAffordable(cost);

    public bool IsAffordable(IEnumerable<ICostVO> costs) => costs.All(IsAffordable);

    public List<ICostVO> GetMissingCosts(IEnumerable<ICostVO> givenCosts) =>
        [.. givenCosts.GroupBy(cost => cost.GetType()).SelectMany(costs => GetCostHandler(costs.Key).GetMissingCosts(costs))];

    public List<ICostVO> ResolveDynamic(IEnumerable<ICostVO> costs) =>
        [.. costs.GroupBy(cost => cost.GetType()).SelectMany(ofKind => GetCostHandler(ofKind.Key).ResolveDynamic(ofKind))];
}
