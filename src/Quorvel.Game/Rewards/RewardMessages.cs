using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Rewards;

public enum RewardChestAnimation
{
    None = 0,
    DefaultChest = 1,
    EventChestSmall = 2,
    EventChestMedium = 3,
    EventChestBig = 4,
}

public static class RewardMessages
{
    /// <summary>The player wants to know more about a reward.</summary>
    /// <param name="UiData">For whoever has more to tell about it than the reward itself.</param>
    public sealed record ShowItemRewardInfo(IReward Reward, RewardInfoPopupUiData? UiData = null) : IMessage;

    public sealed record ShowReceivedRewards(
        IReadOnlyList<IReward> Rewards,
        RewardChestAnimation RewardChestAnimation,
        Action? OnCloseCallback,
        bool SkipToOverview,
        string? Source,
        string? Header) : IMessage;

    /// <param name="ParentReward">The container.</param>
    /// <param name="Rewards">What the player received out of it.</param>
    public sealed record ShowLootBoxOpening(IReward ParentReward, IReadOnlyList<IReward> Rewards, string LootBoxAssetName) : IMessage;

    /// <param name="Note">What brought them, where the player cannot know.</param>
    public sealed record ShowReceivedRewardsOverview(IReadOnlyList<IReward> Rewards, string Note = "") : IMessage;

    /// <summary>The player received these, and sees no card of them turn over: who is new among them makes his entrance all the same.</summary>
    public sealed record ShowNewUnits(IReadOnlyList<IReward> Rewards) : IMessage;

    /// <summary>Everything that was to be had is the player's: the time to save it.</summary>
    public sealed record RewardsCollectionCompleted : IMessage;

    public sealed record RewardShown(bool IsInventionReward) : IMessage;

    public sealed record RewardChestAssetLoaded : IMessage;
}

public static class UnlockRewardMessages
{
    /// <summary>From now on the player can have this resource. For rewards that open one; there are none yet.</summary>
    public sealed record GoodUnlocked(ResourceDefinition ResourceDefinition) : IMessage;
}
