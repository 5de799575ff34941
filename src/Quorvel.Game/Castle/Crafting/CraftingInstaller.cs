using Quorvel.Data;
using Quorvel.Engine;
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
