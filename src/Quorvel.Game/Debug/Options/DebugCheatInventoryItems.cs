using Quorvel.Data;

namespace Quorvel.Debug;

[DebugCategory("Resources Cheat - Inventory Items")]
public sealed class DebugCheatInventoryItems : DebugCustomOptions<DebugCheatInventoryItems>
{
    [DebugEntry("Amount", 2, NeedsServer = true)]
    public int Amount { get; set; } = 1;

    [DebugEntry("Add All", 1, NeedsServer = true)]
    public void GrantInventoryItems()
    {
        foreach (var item in Get<IGameDefinitionDataProvider>().GetAll<InventoryItemDefinition>().ToList())
            Get<IInventoryService>().ModifyEntry(item, Amount);
        TellServer("inventory-items", ("mode", "all"), ("amount", Amount));
    }
}
