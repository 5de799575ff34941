using Quorvel.Data;
using Quorvel.Offline;

namespace Quorvel.Decks;

sealed class DeckSaveSection(IDeckDataProvider deck, IDeckService deckService, IUnitsDataProvider units) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.DeckUnits;

    public void Gather(OfflineSavegame savegame) =>
        savegame.deckUnits = deck.GetDeck().GetOccupiedSlots().ConvertAll(unit => unit.DefinitionId);

    /// <summary>Restores only units that the player still owns, without gaps between them.</summary>
    public void Restore(OfflineSavegame savegame, SaveRestoration restoration)
    {
        var known = (savegame.deckUnits ?? []).OfType<string>().Distinct()
            .Select(units.GetUnit).OfType<UnitVO>().Select(unit => unit.Definition).Take(DeckVO.SlotCount).ToList();

        // A battle needs at least one card: if no saved unit is left, the starting deck stays.
        if (known.Count > 0)
            deckService.UpdateCompleteDeck(new DeckVO(known));
    }
}
