using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Offline;
using Quorvel.Productions;
using Quorvel.Records;

namespace Quorvel.Crafting;

public sealed class CraftingInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<CraftingModel>().OnlyFor<CraftingService, CraftingDataProvider>();
        b.Bind<CraftingDataProvider>().ToInterfaces();
        b.Bind<CraftingService>().ToInterfaces();
        b.Bind<CraftingSaveSection>().ToInterfaces();
        b.Bind<CraftingStateProtoHandler>().ToInterfaces();
    }
}

sealed class CraftingStateProtoHandler(ICraftingService crafting, IGameDefinitionDataProvider definitions) : BaseProtoHandler<CraftingStateDto>
{
    protected override void Handle(CraftingStateDto message, bool isSocketPush) => crafting.SetCurrentlyInProgressSpell(
        string.IsNullOrEmpty(message.RecipeId) ? null : definitions.Get<SpellDefinition>(message.RecipeId));
}

/// <summary>The spell in the pot. The queue lies among the productions, and neither makes sense without the other.</summary>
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
            : restoration.Find<SpellDefinition>(definitions, savegame.craftingSpellId);
        var queue = productions.GetProductionForSourceAndSlot(CraftingModel.CraftingProductionSourceId, CraftingModel.CraftingSlot);
        if (spell is not null && queue is not null)
            craftingService.SetCurrentlyInProgressSpell(spell);
        else if (queue is not null)
            productionService.RemoveProduction(queue);
    }
}
