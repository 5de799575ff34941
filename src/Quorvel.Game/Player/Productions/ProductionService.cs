using Quorvel.Core;

namespace Quorvel.Productions;

public interface IProductionService
{
    /// <summary>Adds or replaces these productions without publishing a message. All others stay.</summary>
    void UpdateProductions(List<Production> productions);

    /// <summary>Replaces any production in the same slot.</summary>
    void UpdateProduction(Production production);

    void RemoveProduction(string sourceId, int sourceSlotIndex);

    void RemoveProduction(Production production);

    /// <summary>Keeps growing after the production has finished. Zero for an empty slot.</summary>
    TimeSpan GetCurrentProductionRuntime(string productionSourceId, int slotIndex);

    bool IsProductionFinished(string productionSourceId, int slotIndex);

    /// <summary>At most 1. Negative if the clock was set back; the production then waits for the clock to catch up.</summary>
    float CalculateFinishPercentage(Production production);
}

public sealed class ProductionService(ProductionsModel model, IDateTimeProvider dateTime, IMessageHubService messageHub) : IProductionService
{
    /// <summary>Compensates for float precision at the end of long productions.</summary>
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

        // Not Math.Min: a zero duration can yield NaN, which must count as finished.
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
