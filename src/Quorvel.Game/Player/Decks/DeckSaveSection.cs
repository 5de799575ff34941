using Quorvel.Data;
using Quorvel.Offline;

namespace Quorvel.Decks;

sealed class DeckSaveSection(IDeckDataProvider deck, IDeckService deckService, IUnitsDataProvider units) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.DeckUnits;

    public void Gather(OfflineSavegame savegame) =>
        savegame.deckUnits = deck.GetDeck().GetOccupiedSlots().ConvertAll(unit => unit.DefinitionId);

    /// <summary>Restores only units that the player still owns, without gaps between them. Others replace the missing ones.</summary>
    public void Restore(OfflineSavegame savegame, SaveRestoration restoration)
    {
        // The player can't put a unit into an empty slot, so the slot of a unit removed from the game would never be filled again.
        var saved = savegame.deckUnits ?? [];
        var known = saved.OfType<string>().Select(units.GetUnit).OfType<UnitVO>().Concat(units.GetUnitsInInventory())
            .Select(unit => unit.Definition).Distinct().Take(Math.Min(saved.Count, DeckVO.SlotCount)).ToList();
        if (known.Count > 0)
            deckService.UpdateCompleteDeck(new DeckVO(known));
    }
}
