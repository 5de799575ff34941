using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Decks;

public static class DeckMessages
{
    public sealed record DeckChangedMessage(DeckVO NewDeck) : IMessage;

    /// <summary>The player is choosing whom this unit replaces.</summary>
    public sealed record QuickSwapUnitStarted(UnitDefinition UnitDefinition) : IMessage;

    public sealed record QuickSwapUnitEnded : IMessage;
}

public sealed class DeckModel
{
    public DeckVO Deck { get; set; } = new([]);
}

public sealed class DeckDataProvider(DeckModel model) : IDeckDataProvider
{
    public DeckVO GetDeck() => model.Deck;
    public bool IsDeckFull() => model.Deck.GetOccupiedSlots().Count == DeckVO.SlotCount;
}

public interface IDeckService
{
    void UpdateCompleteDeck(DeckVO deck);

    /// <summary>A unit that is in the deck already changes places with whoever stands there.</summary>
    void ChangeUnitInSlot(UnitDefinition unit, int slotIndex);
}

/// <summary>Changes the deck. A unit that the player meets for the first time joins it by itself while there is room.</summary>
public sealed class DeckService(DeckModel model, IMessageHubService messageHub) : IDeckService, IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<UnitMessages.UnitUnlockedMessage>(OnUnitUnlocked, this);

    public void Dispose() => messageHub.UnsubscribeAll(this);

    public void UpdateCompleteDeck(DeckVO deck)
    {
        var isSame = model.Deck == deck;
        model.Deck = deck;
        if (!isSame)
            messageHub.Publish(new DeckMessages.DeckChangedMessage(deck));
    }

    public void ChangeUnitInSlot(UnitDefinition unit, int slotIndex)
    {
        // Screens count the occupied slots only.
        var position = model.Deck.GetOccupiedSlots().IndexOf(unit);
        if (position == slotIndex)
            return;

        var slots = model.Deck.AllSlots;
        if (position >= 0)
            (slots[position], slots[slotIndex]) = (slots[slotIndex], slots[position]);
        else
            slots[slotIndex] = unit;
        messageHub.Publish(new DeckMessages.DeckChangedMessage(model.Deck));
    }

    void OnUnitUnlocked(UnitMessages.UnitUnlockedMessage message)
    {
        var free = Array.IndexOf(model.Deck.AllSlots, null);
        if (free >= 0)
            ChangeUnitInSlot(message.UnitDefinition, free);
    }
}

sealed class DeckProtoHandler(IDeckService deckService, IGameDefinitionDataProvider definitions) : BaseProtoHandler<DeckDto>
{
    protected override void Handle(DeckDto message, bool isSocketPush) =>
        deckService.UpdateCompleteDeck(new DeckVO(message.Slots.ConvertAll(definitions.Get<UnitDefinition>)));
}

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
