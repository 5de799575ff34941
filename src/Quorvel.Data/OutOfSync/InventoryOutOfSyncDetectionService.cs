namespace Quorvel.Data;

/// <summary>Collects the server's state of the inventory. Unlike resources, the inventory is not corrected.</summary>
public sealed class InventoryOutOfSyncDetectionService
{
    // The latest state of each entry from the server.
    readonly Dictionary<string, InventoryEntryVO> entryPushes = [];

    public IReadOnlyCollection<InventoryEntryVO> EntryPushes => entryPushes.Values;

    public void AddInventoryEntryPush(InventoryEntryVO entryVO) => entryPushes[entryVO.DefinitionId!] = entryVO;
}
