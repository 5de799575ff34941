using Quorvel.Data;
using Quorvel.Offline;

namespace Quorvel.Decks;

sealed class DeckSaveSection(IDeckDataProvider deck, IDeckService deckService, IUnitsDataProvider units) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.DeckUnits;

    public void Gather(OfflineSavegame savegame) =>
        savegame.deckUnits = deck.GetDeck().GetOccupiedSlots().ConvertAll(unit => unit.DefinitionId);

    /// <summary>Only those whom the player still has; they close ranks.</summary>
    public void Restore(OfflineSavegame savegame, SaveRestoration restoration)
    {
        if (savegame.deckUnits is { } saved)
            deckService.UpdateCompleteDeck(new DeckVO([.. saved.Select(units.GetUnit).OfType<UnitVO>().Select(unit => unit.Definition)]));
    }
}
