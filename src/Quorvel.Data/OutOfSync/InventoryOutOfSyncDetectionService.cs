namespace Quorvel.Data;

/// <summary>Collects what the server says about the inventory. Unlike for resources, nothing is corrected.</summary>
public sealed class InventoryOutOfSyncDetectionService
{
    // The server's last word on each entry.
    readonly Dictionary<string, InventoryEntryVO> entryPushes = [];

    public IReadOnlyCollection<InventoryEntryVO> EntryPushes => entryPushes.Values;

    public void AddInventoryEntryPush(InventoryEntryVO entryVO) => entryPushes[entryVO.DefinitionId!] = entryVO;
}
