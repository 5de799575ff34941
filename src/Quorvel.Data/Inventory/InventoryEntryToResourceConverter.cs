namespace Quorvel.Data;

/// <summary>Records list resources among the inventory's entries; this converts them back.</summary>
public static class InventoryEntryToResourceConverter
{
    public static ResourceVO ToResourceVO(InventoryEntryVO inventoryEntry) =>
        new((ResourceDefinition)inventoryEntry.Definition!, inventoryEntry.Amount);
}
