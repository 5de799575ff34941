using Quorvel.Data;
using Quorvel.Offline;
using Quorvel.Productions;

namespace Quorvel.Crafting;

/// <summary>The spell being crafted. Its queue is saved with the productions; if either is missing, the other is dropped.</summary>
sealed class CraftingSaveSection(
    ICraftingDataProvider crafting,
    ICraftingService craftingService,
    IProductionDataProvider productions,
    IProductionService productionService,
    IGameDefinitionDataProvider definitions) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.CraftingSpell;

    public void Gather(OfflineSavegame savegame) => savegame.craftingSpellId = crafting.GetCurrentCraftingResult()?.DefinitionId ?? "";

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration)
    {
        var spell = string.IsNullOrEmpty(savegame.craftingSpellId)
            ? null
            : restoration.Find<SpellDefinition>(definitions, savegame.craftingSpellId, "crafting id");
        var queue = productions.GetProductionForSourceAndSlot(CraftingModel.CraftingProductionSourceId, CraftingModel.CraftingSlot);
        if (spell is not null && queue is not null)
            craftingService.SetCurrentlyInProgressSpell(spell);
        else if (queue is not null)
            productionService.RemoveProduction(queue);
    }
}
