using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.StatusIndicators;

public static class StatusIndicatorMessages
{
    public sealed record StatusIndicatorChanged(IndicatorContext Context) : IMessage;

    /// <summary>A feature has news of its own, or none any more.</summary>
    /// <param name="Updates">0 takes the badge away.</param>
    public sealed record UpdateStatusIndicatorMessage(IndicatorContext Context, int Updates, string Id = StatusIndicatorVO.UnspecifiedId) : IMessage;
}
