using Quorvel.Core;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>How the search for an opponent on a game server ends. Battles on the device search nobody.</summary>
public static class MatchmakingMessages
{
    public sealed record MatchmakingSuccessMessage(IMatch Match, DateTime MatchStartDate) : IMessage;

    public sealed record MatchmakingFailedMessage : IMessage;
}
