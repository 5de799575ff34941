using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Decks;

public interface IDeckService
{
    void UpdateCompleteDeck(DeckVO deck);

    /// <summary>If the unit is already in the deck, it swaps places with the unit in that slot.</summary>
    void ChangeUnitInSlot(UnitDefinition unit, int slotIndex);
}

/// <summary>Changes the deck. Newly unlocked units join it automatically while it has free slots.</summary>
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
        // The index among the occupied slots, as used by the UI.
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
