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
        var known = (savegame.deckUnits ?? []).OfType<string>().Distinct()
            .Select(units.GetUnit).OfType<UnitVO>().Select(unit => unit.Definition).Take(DeckVO.SlotCount).ToList();

        // Without cards there is no battle: where nothing is left of the saved deck, the starting deck stays.
        if (known.Count > 0)
            deckService.UpdateCompleteDeck(new DeckVO(known));
    }
}
