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
    /// <summary>Requests the info popup of a reward.</summary>
    /// <param name="UiData">Additional data for the popup.</param>
    public sealed record ShowItemRewardInfo(IReward Reward, RewardInfoPopupUiData? UiData = null) : IMessage;

    public sealed record ShowReceivedRewards(
        IReadOnlyList<IReward> Rewards,
        RewardChestAnimation RewardChestAnimation,
        Action? OnCloseCallback,
        bool SkipToOverview,
        string? Source,
        string? Header) : IMessage;

    /// <param name="ParentReward">The opened container.</param>
    /// <param name="Rewards">The rewards that the player received from it.</param>
    public sealed record ShowLootBoxOpening(IReward ParentReward, IReadOnlyList<IReward> Rewards, string LootBoxAssetName) : IMessage;

    /// <param name="Note">The reason for the rewards, if it isn't obvious to the player.</param>
    public sealed record ShowReceivedRewardsOverview(IReadOnlyList<IReward> Rewards, string Note = "") : IMessage;

    /// <summary>
    /// Reveals the new units among rewards that were received without being shown on cards. Publish it right after
    /// granting them, because a new unit is recognised by its number of cards.
    /// </summary>
    public sealed record ShowNewUnits(IReadOnlyList<IReward> Rewards) : IMessage;

    /// <summary>Reveals units that were new when their cards were granted.</summary>
    public sealed record RevealUnits(IReadOnlyList<UnitDefinition> Units) : IMessage;

    /// <summary>The player has seen all rewards, so this is the time to save them.</summary>
    public sealed record RewardsCollectionCompleted : IMessage;

    public sealed record RewardShown(bool IsInventionReward) : IMessage;

    public sealed record RewardChestAssetLoaded : IMessage;
}

public static class UnlockRewardMessages
{
    /// <summary>A reward has made this resource available to the player. No reward does so yet.</summary>
    public sealed record GoodUnlocked(ResourceDefinition ResourceDefinition) : IMessage;
}
