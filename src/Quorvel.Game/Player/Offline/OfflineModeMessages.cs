using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Offline;

/// <summary>What features ask of a game server; offline, the game answers itself.</summary>
public static class OfflineModeMessages
{
    /// <param name="Index">Of the career's stage, from 1 on.</param>
    public sealed record LoadNextQuestlineMessage(int Index) : IMessage;

    public sealed record MarkStatusIndicatorSeenMessage(IndicatorContext IndicatorContext, List<string> Parameters) : IMessage;
}
