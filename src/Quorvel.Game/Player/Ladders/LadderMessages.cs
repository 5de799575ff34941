using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Ladders;

public static class LadderMessages
{
    /// <summary>Requests the rewards of the next step.</summary>
    /// <param name="OriginPosition">The position of the pressed button, from which the resources fly.</param>
    public sealed record RequestLadderStepClaimMessage(string LadderId, Vector3 OriginPosition) : IMessage;

    /// <param name="GainedRewards">The rewards that the player actually received.</param>
    public sealed record LadderStepClaimedMessage(LadderDefinition LadderDefinition, IReadOnlyList<IReward> GainedRewards) : IMessage;

    public sealed record MaxProgressChangedMessage(LadderDefinition Ladder, long OldMaxProgress, long NewMaxProgress) : IMessage;

    public sealed record EnterNextChapterMessage : IMessage;

    /// <summary>The player now owns the premium season pass.</summary>
    public sealed record SeasonPassPurchasedMessage : IMessage;

    /// <summary>The popup that confirms the purchase of a level has been closed.</summary>
    public sealed record SeasonPassLevelUpdateMessage : IMessage;
}

public static class ArenaMessages
{
    public sealed record NewArenaReachedMessage(ArenaDefinition ArenaDefinition) : IMessage;
}
