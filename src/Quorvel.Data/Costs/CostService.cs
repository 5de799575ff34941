namespace Quorvel.Data;

/// <summary>Pays costs of any type. The caller must check first whether the player can afford them.</summary>
public interface ICostService
{
    void PayCost(ICostVO costToPay, ResourceUpdateSource source);

    void RefundCost(ICostVO costToRefund, ResourceUpdateSource source);
}

public sealed class CostService(ICostDataProvider costs) : ICostService
{
    public void PayCost(ICostVO costToPay, ResourceUpdateSource source) =>
        costs.GetCostHandler(costToPay.GetType()).PayCost(costToPay, source);

    public void RefundCost(ICostVO costToRefund, ResourceUpdateSource source) =>
        costs.GetCostHandler(costToRefund.GetType()).RefundCost(costToRefund, source);
}
