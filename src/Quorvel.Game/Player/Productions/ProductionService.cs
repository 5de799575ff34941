using Quorvel.Core;

namespace Quorvel.Productions;

public interface IProductionService
{
    /// <summary>Without a message, and those that the list does not name stay.</summary>
    void UpdateProductions(List<Production> productions);

    /// <summary>Takes the place of whatever ran in this slot.</summary>
    void UpdateProduction(Production production);

    void RemoveProduction(string sourceId, int sourceSlotIndex);

    void RemoveProduction(Production production);

    /// <summary>Grows on after the end. Zero if nothing runs there.</summary>
    TimeSpan GetCurrentProductionRuntime(string productionSourceId, int slotIndex);

    bool IsProductionFinished(string productionSourceId, int slotIndex);

    /// <summary>At most 1. Below zero if somebody has put the clock back: the production then waits until the clock is right again.</summary>
    float CalculateFinishPercentage(Production production);
}

public sealed class ProductionService(ProductionsModel model, IDateTimeProvider dateTime, IMessageHubService messageHub) : IProductionService
{
    /// <summary>A float cannot tell the last moments of a long production apart.</summary>
    const float Tolerance = 0.000001f;

    public void UpdateProductions(List<Production> productions) => productions.ForEach(Store);

    public void UpdateProduction(Production production)
    {
        Store(production);
        messageHub.Publish(new ProductionMessages.ProductionUpdated(production));
    }

    public void RemoveProduction(string sourceId, int sourceSlotIndex) =>
        model.ActiveProductions.GetValueOrDefault(sourceId)?.Remove(sourceSlotIndex);

    public void RemoveProduction(Production production) => RemoveProduction(production.SourceId, production.SourceSlotIndex);

    public TimeSpan GetCurrentProductionRuntime(string productionSourceId, int slotIndex) =>
        Find(productionSourceId, slotIndex) is { } production ? dateTime.UtcNow - production.StartedAt : TimeSpan.Zero;

    public bool IsProductionFinished(string productionSourceId, int slotIndex) =>
        Find(productionSourceId, slotIndex) is { } production && CalculateFinishPercentage(production) > 1 - Tolerance;

    public float CalculateFinishPercentage(Production production)
    {
        var finished = (float)((dateTime.UtcNow - production.StartedAt).TotalSeconds / production.DurationInSeconds);

        // Nothing to do, and that at once, is done.
        return finished < 1 ? finished : 1;
    }

    Production? Find(string sourceId, int slotIndex) => model.ActiveProductions.GetValueOrDefault(sourceId)?.GetValueOrDefault(slotIndex);

    void Store(Production production)
    {
        if (!model.ActiveProductions.TryGetValue(production.SourceId, out var bySlot))
            model.ActiveProductions.Add(production.SourceId, bySlot = []);
        bySlot[production.SourceSlotIndex] = production;
    }
}
