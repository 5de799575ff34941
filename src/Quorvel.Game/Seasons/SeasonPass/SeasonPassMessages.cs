using Quorvel.Core;

namespace Quorvel.SeasonPass;

public static class SeasonPassMessages
{
    /// <summary>Published after the next season has started, so that rewards for the last one can't be granted twice.</summary>
    /// <param name="EndTime">The end of the last season.</param>
    public sealed record SeasonEnded(DateTime EndTime) : IMessage;
}
