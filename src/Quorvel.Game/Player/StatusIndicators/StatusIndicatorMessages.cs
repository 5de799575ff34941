using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.StatusIndicators;

public static class StatusIndicatorMessages
{
    public sealed record StatusIndicatorChanged(IndicatorContext Context) : IMessage;

    /// <summary>Sets the number of updates that a badge shows.</summary>
    /// <param name="Updates">0 removes the badge.</param>
    public sealed record UpdateStatusIndicatorMessage(IndicatorContext Context, int Updates, string Id = StatusIndicatorVO.UnspecifiedId) : IMessage;
}
