namespace Quorvel.Productions;

/// <summary>All active productions, by owner and slot.</summary>
public sealed class ProductionsModel
{
    public Dictionary<string, Dictionary<int, Production>> ActiveProductions { get; } = [];
}

public interface IProductionDataProvider
{
    /// <summary>The source's productions, by slot.</summary>
    Dictionary<int, Production> GetProductionsForSource(string sourceId);

    Production? GetProductionForSourceAndSlot(string sourceId, int sourceSlotIndex);

    IEnumerable<Production> GetActiveProductions();
}

public sealed class ProductionDataProvider(ProductionsModel model) : IProductionDataProvider
{
    public Dictionary<int, Production> GetProductionsForSource(string sourceId) => model.ActiveProductions.GetValueOrDefault(sourceId) ?? [];

    public Production? GetProductionForSourceAndSlot(string sourceId, int sourceSlotIndex) =>
        model.ActiveProductions.GetValueOrDefault(sourceId)?.GetValueOrDefault(sourceSlotIndex);

    public IEnumerable<Production> GetActiveProductions() => model.ActiveProductions.Values.SelectMany(bySlot => bySlot.Values);
}
