namespace Quorvel.Decks;

/// <summary>The units that the player takes into battle.</summary>
public interface IDeckDataProvider
{
    DeckVO GetDeck();

    bool IsDeckFull();
}
