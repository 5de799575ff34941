using System.Globalization;
using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>Opponents' decks by trophies. They are only validated so far: the bot's deck is drawn from the player's own units.</summary>
public sealed class BotDeckData : ConfigAsset
{
    const int DeckSize = 5;

    [Authored] public List<TrophyDeckData> TrophyDecks { get; set; } = [];

    /// <exception cref="InvalidDataException"/>
    public void Init()
    {
        TrophyDecks.Sort((a, b) => a.MinTrophies.CompareTo(b.MinTrophies));
        if (TrophyDecks.Count == 0)
            throw new InvalidDataException("No deck defined for bot");
        if (TrophyDecks[0].MinTrophies != 0)
            throw new InvalidDataException("No deck defined for trophy amount 0");
        foreach (var deck in TrophyDecks)
            Validate(deck);
    }

    static void Validate(TrophyDeckData deck)
    {
        var trophies = deck.MinTrophies.ToString(CultureInfo.InvariantCulture);
        if (deck.Units.Count != DeckSize)
            throw new InvalidDataException($"Deck for trophy amount {trophies} doesn't have 5 units");

        var names = new HashSet<string>();
        for (var i = 0; i < deck.Units.Count; i++)
        {
            var name = deck.Units[i].UnitName;
            if (!names.Add(name))
                throw new InvalidDataException($"Units need to be unique in a deck. Detected duplicate unit {name} at trophies {trophies}");
            if (name.Length == 0)
            {
                throw new InvalidDataException(
                    string.Create(CultureInfo.InvariantCulture, $"No unit-name defined for trophy amount {trophies} at index {i}"));
            }
        }
    }
}

public sealed class TrophyDeckData
{
    [Authored] public long MinTrophies { get; set; }
    [Authored] public List<UnitDeckData> Units { get; set; } = [];
}

public sealed class UnitDeckData
{
    [Authored] public string UnitName { get; set; } = "";
    [Authored] public int CardLevel { get; set; }
}
