using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Offline;

/// <summary>Requests to a game server, which the game itself answers when offline.</summary>
public static class OfflineModeMessages
{
    /// <param name="Index">The 1-based index of the career stage.</param>
    public sealed record LoadNextQuestlineMessage(int Index) : IMessage;

    public sealed record MarkStatusIndicatorSeenMessage(IndicatorContext IndicatorContext, List<string> Parameters) : IMessage;
}
