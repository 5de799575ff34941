using Quorvel.Core;

namespace Quorvel.Rewards;

public static class RewardMessages
{
    /// <summary>The player has seen everything that he received.</summary>
    public sealed record RewardsCollectionCompleted : IMessage;
}
