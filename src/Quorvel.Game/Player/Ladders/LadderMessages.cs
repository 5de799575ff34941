using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Ladders;

public static class LadderMessages
{
    /// <summary>The player wants the next step's rewards.</summary>
    /// <param name="OriginPosition">Of what he pressed: there the resources fly off.</param>
    public sealed record RequestLadderStepClaimMessage(string LadderId, Vector3 OriginPosition) : IMessage;

    /// <param name="GainedRewards">What the player really received.</param>
    public sealed record LadderStepClaimedMessage(LadderDefinition LadderDefinition, IReadOnlyList<IReward> GainedRewards) : IMessage;

    public sealed record MaxProgressChangedMessage(LadderDefinition Ladder, long OldMaxProgress, long NewMaxProgress) : IMessage;

    public sealed record EnterNextChapterMessage : IMessage;

    /// <summary>The premium pass became the player's.</summary>
    public sealed record SeasonPassPurchasedMessage : IMessage;

    /// <summary>The player has closed the popup that confirms the purchase of a level.</summary>
    public sealed record SeasonPassLevelUpdateMessage : IMessage;
}

public static class ArenaMessages
{
    public sealed record NewArenaReachedMessage(ArenaDefinition ArenaDefinition) : IMessage;
}
