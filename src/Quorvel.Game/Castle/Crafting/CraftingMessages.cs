using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Crafting;

public static class CraftingMessages
{
    public sealed record CraftingStateChangedMessage : IMessage;

    /// <param name="OptionalFeedbackSource">Where the spells' flight to the top bar starts.</param>
    public sealed record CraftingResultCollectedMessage(SpellDefinition Result, long Amount, FlyingResourceOrigin? OptionalFeedbackSource)
        : IMessage;
}
