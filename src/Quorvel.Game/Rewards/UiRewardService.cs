using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Rewards;

/// <summary>Opens the UI for reward messages, so that other features need not know the views.</summary>
sealed class UiRewardService(
    IMessageHubService messageHub, IUiService ui, IUiRegistry openViews, CollectableLooks looks, IResourcesDataProvider resources) : IInitializable, IDisposable
{
    public void Initialize()
    {
        messageHub.Subscribe<RewardMessages.ShowItemRewardInfo>(OnShowItemRewardInfo, this);
        messageHub.Subscribe<RewardMessages.ShowLootBoxOpening>(OnShowLootBoxOpening, this);
        messageHub.Subscribe<RewardMessages.ShowReceivedRewardsOverview>(message => ui.Open(new RewardOverviewUiData(message.Rewards, message.Note)), this);
        messageHub.Subscribe<RewardMessages.ShowNewUnits>(message => RevealUnits(RewardHelpers.GetNewUnits(resources, message.Rewards)), this);
        messageHub.Subscribe<RewardMessages.RevealUnits>(message => RevealUnits(message.Units), this);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnShowItemRewardInfo(RewardMessages.ShowItemRewardInfo message)
    {
        if (message.Reward is not { } reward || looks.Of(reward).Description.Length == 0)
            return;
        // Containers and random rewards list their possible contents.
        var view = reward is LootContainerReward or RandomReward ? UiViews.Catalogue.LootContainerInfoPopup : UiViews.Catalogue.CollectableInfoPopup;
        // The reward panel hides the layer of all other popups.
        var layer = openViews.IsUiOpen(UiViews.Catalogue.RewardPanel) ? UiLayers.PopupsForeground : view.DefaultUiLayerDefinition!;
        ui.OpenUi(view, layer, message.UiData ?? new(reward));
    }

    /// <summary>Opens the reveals above the resources received with the units, which may still be flying.</summary>
    void RevealUnits(IReadOnlyList<UnitDefinition> units)
    {
        foreach (var unit in units)
            ui.Open(new UnitRevealUiData(unit), UiLayers.PopupsForeground);
    }

    void OnShowLootBoxOpening(RewardMessages.ShowLootBoxOpening message)
    {
        if (message.Rewards.Count > 0)
            ui.Open(new LootBoxOpeningUiData(message.Rewards, message.LootBoxAssetName, RewardHelpers.GetNewUnits(resources, message.Rewards)));
    }
}
