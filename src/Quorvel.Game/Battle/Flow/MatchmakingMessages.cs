using Quorvel.Core;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>The outcome of the search for an opponent on a game server. Battles on the device don't need it.</summary>
public static class MatchmakingMessages
{
    public sealed record MatchmakingSuccessMessage(IMatch Match, DateTime MatchStartDate) : IMessage;

    public sealed record MatchmakingFailedMessage : IMessage;
}
