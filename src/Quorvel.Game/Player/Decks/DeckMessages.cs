using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Decks;

public static class DeckMessages
{
    public sealed record DeckChangedMessage(DeckVO NewDeck) : IMessage;

    /// <summary>The player is choosing whom this unit replaces.</summary>
    public sealed record QuickSwapUnitStarted(UnitDefinition UnitDefinition) : IMessage;

    public sealed record QuickSwapUnitEnded : IMessage;
}
