using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Spells;

public sealed class SpellInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<SpellLoadoutModel>().OnlyFor<SpellDataProvider, SpellService>();
        b.Bind<SpellService>().ToInterfaces();
        b.Bind<SpellDataProvider>().ToInterfaces();
        b.Bind<SpellUnlockListener>().ToInterfaces();
        b.Bind<SpellsSaveSection>().ToInterfaces();
        b.Bind<CurrentSpellsProtoHandler>().ToInterfaces();
    }
}

sealed class CurrentSpellsProtoHandler(ISpellService spells, IGameDefinitionDataProvider definitions) : BaseProtoHandler<CurrentSpellsDto>
{
    protected override void Handle(CurrentSpellsDto message, bool isSocketPush) => spells.UpdateEquippedSpells(
        message.EquippedSpellsIds.ConvertAll(id => string.IsNullOrEmpty(id) ? null : definitions.Get<SpellDefinition>(id)));
}
