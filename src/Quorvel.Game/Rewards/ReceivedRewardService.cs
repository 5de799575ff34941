using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Localization;
using Quorvel.Records;

namespace Quorvel.Rewards;

public interface IReceivedRewardService
{
    /// <param name="feature">The feature that granted the rewards. Some features present theirs themselves.</param>
    /// <param name="fromBackend">Whether a server granted the rewards, rather than the game itself.</param>
    void HandleReceivedRewards(
        string? feature, IReadOnlyList<IReward> rewards, bool fromBackend, ISeedProvider? seedProvider, string? source);
}

/// <summary>Requests a presentation for rewards that their feature doesn't present itself.</summary>
public sealed class ReceivedRewardService(IMessageHubService messageHub, IRewardDataProvider rewardData) : IReceivedRewardService
{
    const string Quest = "quest", DailyLogin = "event_daily_login", TaskPool = "task_pool", ConditionalBonus = "conditional_bonus";

    static readonly string[] FrontendOnlyRewardHandling =
    [
        "chest_event", DailyLogin, "event_shop", "event_grand_prize", Quest, "questline", "shop", "inventory", "video_reward_action",
        "selection_kit", "season_pass", TaskPool,
    ];

    public void HandleReceivedRewards(
        string? feature, IReadOnlyList<IReward> rewards, bool fromBackend, ISeedProvider? seedProvider, string? source)
    {
        List<IReward> received = [.. Resolve(rewards, seedProvider, fromBackend)];
        var isChest = !string.IsNullOrEmpty(rewards.OfType<RandomReward>().FirstOrDefault()?.GetRewardId());
        if (IsShownElsewhere(feature, fromBackend, isChest, received))
            return;

        messageHub.Publish(new RewardMessages.ShowReceivedRewards(
            received,
            isChest ? RewardChestAnimation.DefaultChest : RewardChestAnimation.None,
            OnCloseCallback: null,
            SkipToOverview: false,
            source,
            feature == DailyLogin ? Loca.GetText(LocaKeys.Base.QuestlinesPanel.DailyLoginRewardHeader) : null));
    }

    static bool IsShownElsewhere(string? feature, bool fromBackend, bool isChest, List<IReward> received) =>
        (fromBackend && FrontendOnlyRewardHandling.Contains(feature))
        || (feature == Quest && !isChest && received is [ResourceReward])
        || feature is ConditionalBonus or TaskPool;

    /// <summary>A server doesn't report the results of random rewards, so they are drawn again here with the same seed.</summary>
    IEnumerable<IReward> Resolve(IReadOnlyList<IReward> rewards, ISeedProvider? seedProvider, bool fromBackend) =>
        rewards.SelectMany(reward => reward switch
        {
            LootContainerReward container => Resolve(container.GetRewards(), seedProvider, fromBackend),
            RandomReward when fromBackend => Resolve(rewardData.PickRewards(reward, seedProvider).GetRewards(), seedProvider, fromBackend),
            _ => [reward],
        });
}

sealed class RewardsReceivedResponseProtoHandler(
    RewardConverterService converter, IReceivedRewardService receivedRewards, RewardOutOfSyncDetectionService outOfSync)
    : BaseProtoHandler<RewardsReceivedResponse>
{
    protected override void Handle(RewardsReceivedResponse message, bool isSocketPush)
    {
        foreach (var sameSource in message.Rewards.GroupBy(received => received.Source))
        {
            var rewards = converter.GetConvertedRewards(sameSource.Select(received => received.Reward).OfType<PackedDto>());
            receivedRewards.HandleReceivedRewards(message.Feature, rewards, fromBackend: true, seedProvider: null, sameSource.Key);
        }

        // Only responses to a request can be compared, because the game has drawn the same reward itself.
        if (!isSocketPush)
            outOfSync.AddRewardsReceivedResponse(message);
    }
}
