using Quorvel.Data;

namespace Quorvel.Offline;

sealed class InventorySaveSection(
    IInventoryDataProvider inventory, IInventoryService inventoryService, IGameDefinitionDataProvider definitions) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.Inventory;

    public void Gather(OfflineSavegame savegame) => savegame.inventory =
        [.. inventory.GetAllEntries().Select(e => new OfflineSavegame.InventoryItem { id = e.DefinitionId, amount = e.Amount })];

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration) => restoration.Each(savegame.inventory, saved =>
    {
        if (definitions.Exists<SpellDefinition>(saved.id!))
            inventoryService.ModifyEntry(definitions.Get<SpellDefinition>(saved.id!), saved.amount);
        else if (definitions.Exists<InventoryItemDefinition>(saved.id!))
            inventoryService.ModifyEntry(definitions.Get<InventoryItemDefinition>(saved.id!), saved.amount);
        else if (saved.id!.StartsWith("spell", StringComparison.Ordinal))
            restoration.ReportLoss($"{nameof(SpellDefinition)} missing for inventory id '{saved.id}'");
        else
            restoration.ReportLoss($"Unhandled inventory item id '{saved.id}'");
    });
}
