using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>Opens the screens about rewards for whoever has some: features only say what they have to show.</summary>
sealed class UiRewardService(IMessageHubService messageHub, IUiService ui) : IInitializable, IDisposable
{
    public void Initialize()
    {
        messageHub.Subscribe<RewardMessages.ShowItemRewardInfo>(OnShowItemRewardInfo, this);
        messageHub.Subscribe<RewardMessages.ShowLootBoxOpening>(OnShowLootBoxOpening, this);
        messageHub.Subscribe<RewardMessages.ShowReceivedRewardsOverview>(message => ui.Open(new RewardOverviewUiData(message.Rewards)), this);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnShowItemRewardInfo(RewardMessages.ShowItemRewardInfo message)
    {
        var data = message.UiData ?? new(message.Reward);
        switch (message.Reward)
        {
            case LootContainerReward or RandomReward:
                ui.OpenUi(UiViews.Catalogue.LootContainerInfoPopup, data);
                break;
            case ResourceReward or UnlockQuestTypeReward or UnlockPowerUpReward or UnlockSpellReward or SpellReward or UnlockRoomReward or RandomCardReward:
                ui.OpenUi(UiViews.Catalogue.CollectableInfoPopup, data);
                break;
        }
    }

    void OnShowLootBoxOpening(RewardMessages.ShowLootBoxOpening message)
    {
        if (message.Rewards.Count > 0)
            ui.Open(new LootBoxOpeningUiData(message.Rewards, message.LootBoxAssetName));
    }
}
