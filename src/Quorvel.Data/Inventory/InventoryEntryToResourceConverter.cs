namespace Quorvel.Data;

/// <summary>Records list resources among the inventory; here they count as what they are.</summary>
public static class InventoryEntryToResourceConverter
{
    public static ResourceVO ToResourceVO(InventoryEntryVO inventoryEntry) =>
        new((ResourceDefinition)inventoryEntry.Definition!, inventoryEntry.Amount);
}
