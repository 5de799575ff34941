namespace Quorvel.Data;

public interface IInventoryDataProvider
{
    /// <summary>An entry without a definition if there is none.</summary>
    InventoryEntryVO GetEntry(string definitionId);

    bool HasEntry(string definitionId, int minCount);

    List<InventoryEntryVO> GetEntriesByDefinition<TDefinition>(int minCount) where TDefinition : GameDesignDefinition;

    IReadOnlyCollection<InventoryEntryVO> GetAllEntries();
}

public sealed class InventoryDataProvider(InventoryModel model) : IInventoryDataProvider
{
    public InventoryEntryVO GetEntry(string definitionId) => model.Entries.GetValueOrDefault(definitionId);

    public bool HasEntry(string definitionId, int minCount) =>
        model.Entries.TryGetValue(definitionId, out var entry) && entry.Amount >= minCount;

    public List<InventoryEntryVO> GetEntriesByDefinition<TDefinition>(int minCount) where TDefinition : GameDesignDefinition =>
        [.. model.Entries.Values.Where(entry => entry.Definition is TDefinition && entry.Amount >= minCount)];

    public IReadOnlyCollection<InventoryEntryVO> GetAllEntries() => model.Entries.Values;
}
