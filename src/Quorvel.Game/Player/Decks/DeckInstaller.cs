using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Decks;

public sealed class DeckInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<DeckModel>().OnlyFor<DeckService, DeckDataProvider>();
        b.Bind<DeckDataProvider>().ToInterfaces();
        b.Bind<DeckService>().ToInterfaces();
        b.Bind<DeckSaveSection>().ToInterfaces();
        b.Bind<DeckProtoHandler>().ToInterfaces();
    }
}

sealed class DeckProtoHandler(IDeckService deckService, IGameDefinitionDataProvider definitions) : BaseProtoHandler<DeckDto>
{
    protected override void Handle(DeckDto message, bool isSocketPush) =>
        deckService.UpdateCompleteDeck(new DeckVO(message.Slots.ConvertAll(definitions.Get<UnitDefinition>)));
}
