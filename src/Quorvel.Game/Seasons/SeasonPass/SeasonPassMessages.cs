using Quorvel.Core;

namespace Quorvel.SeasonPass;

public static class SeasonPassMessages
{
    /// <summary>The next season runs already: what is paid for the last one is paid once.</summary>
    /// <param name="EndTime">Of the season that is over.</param>
    public sealed record SeasonEnded(DateTime EndTime) : IMessage;
}
