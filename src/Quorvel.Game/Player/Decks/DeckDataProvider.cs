namespace Quorvel.Decks;

public sealed class DeckModel
{
    public DeckVO Deck { get; set; } = new([]);
}

public sealed class DeckDataProvider(DeckModel model) : IDeckDataProvider
{
    public DeckVO GetDeck() => model.Deck;
    public bool IsDeckFull() => model.Deck.GetOccupiedSlots().Count == DeckVO.SlotCount;
}
