using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Decks;

public static class DeckMessages
{
    public sealed record DeckChangedMessage(DeckVO NewDeck) : IMessage;

    /// <summary>The player is choosing a unit of the deck to replace with this one.</summary>
    public sealed record QuickSwapUnitStarted(UnitDefinition UnitDefinition) : IMessage;

    public sealed record QuickSwapUnitEnded : IMessage;
}
