using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Online;

/// <summary>Values that a game server expects of the alliance chat.</summary>
public static class AllianceChatConstants
{
    public const uint MaxAmountOfMessagesStoredInternally = 100;
    public const int DefaultHistorySize = 30;
    public const string AllianceChannelPrefix = "alliance-";

    /// <summary>The sender of messages that no player wrote.</summary>
    public static readonly PlayerId ServerUserId = new("00000000-0000-0000-0000-000000000000");
}
