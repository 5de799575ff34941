using System.Collections;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>Presents rewards on a screen of their own, optionally coming out of a chest.</summary>
/// <param name="SkipToOverview">Whether to show several rewards all at once instead of one by one.</param>
/// <param name="Header">Empty for the default header.</param>
public sealed record RewardPanelUiData(
    IReadOnlyList<IReward> Rewards,
    RewardChestAnimation ChestAnimation = RewardChestAnimation.None,
    Action? OnCloseCallback = null,
    bool SkipToOverview = false,
    string Header = "") : IUiData<RewardPanelUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.RewardPanel;
    public static RewardPanelUiData Sample => new([SampleRewards.RareCards, SampleRewards.Gold, SampleRewards.Gems]);
}

/// <summary>Reveals valuable rewards card by card, then shows all of them in a grid.</summary>
public sealed class RewardPanelPresenter : UiPresenter<RewardPanelUiData>
{
    /// <summary>The maximum number of cards for copies of one item.</summary>
    const int MostCopies = 100;

    /// <summary>How long the chest shakes before it opens.</summary>
    const float ReadySeconds = 1;

    /// <summary>The speed of the shaking after a tap.</summary>
    const float FastAnimationSpeed = 1.5f;

    /// <summary>All in front of the place or menu tab behind the panel, which stays visible through the blur.</summary>
    static readonly UiLayerDefinition[] uiLayersToHide =
        [UiLayers.Hud, UiLayers.Panels, UiLayers.Shops, UiLayers.TopPanels, UiLayers.CameraPanels, UiLayers.Popups, UiLayers.LootFeedback];

    [Authored] SceneObject header = null!;
    [Authored] Text headerText = null!;
    [Authored] LootBoxChestView chestView = null!;
    [Authored] CardDetailedView bigItemView = null!;
    [Authored] RewardGrid rewardGrid = null!;
    [Authored] Text remainingItemsText = null!;
    [Authored] SceneObject continueHint = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;

    bool interruptedByPlayer, animationComplete;

    protected override void OnOpened() => SetOtherLayersVisible(false);

    protected override void OnSetInitialData()
    {
        animationComplete = false;
        headerText.Content = UiData.Header.Length > 0 ? UiData.Header : Loca.GetText(LocaKeys.Base.RewardPanel.DefaultHeader);
        header.SetActive(false);
        chestView.Owner.SetActive(false);
        bigItemView.Owner.SetActive(false);
        rewardGrid.Owner.SetActive(false);
        remainingItemsText.Owner.SetActive(false);
        continueHint.SetActive(false);
        StartRoutine(Show([.. UiData.Rewards.SelectMany(ResolveRewards)]));
    }

    protected override void OnClosed()
    {
        SetOtherLayersVisible(true);
        messageHub.Publish(new RewardMessages.RewardsCollectionCompleted());
        UiData.OnCloseCallback?.Invoke();
    }

    void SetOtherLayersVisible(bool visible) => Array.ForEach(uiLayersToHide, layer => ui.SetLayerVisible(layer, visible));

    [AuthoredAction]
    public void OnClicked()
    {
        interruptedByPlayer = rewardGrid.IsHurried = true;
        if (animationComplete)
            Close();
    }

    IEnumerator Show(List<IReward> rewards)
    {
        var hasChest = UiData.ChestAnimation != RewardChestAnimation.None;
        if (!UiData.SkipToOverview || rewards.Count <= 1)
        {
            if (hasChest)
                yield return OpenChest(hasSeveralRewards: rewards.Count > 1);
            yield return ShowOneByOne(hasChest ? rewards : rewards.FindAll(reward => reward is not ResourceReward), waitsForTaps: rewards.Count > 1);
        }

        chestView.Owner.SetActive(false);
        // A single reward that is already shown as a card needs no grid.
        var isShown = bigItemView.Owner.ActiveSelf;
        if (rewards.Count > (isShown ? 1 : 0))
        {
            bigItemView.Owner.SetActive(false);
            remainingItemsText.Owner.SetActive(false);
            header.SetActive(true);
            if (!isShown)
                messageHub.Publish(new RewardMessages.RewardShown(IsInventionReward: false));
            yield return rewardGrid.Show(rewards);
        }

        continueHint.SetActive(true);
        animationComplete = true;
    }

    /// <summary>A tap opens a chest with a single reward at once. With several rewards, it only shortens the wait.</summary>
    IEnumerator OpenChest(bool hasSeveralRewards)
    {
        chestView.Init("default");
        interruptedByPlayer = false;
        for (var left = ReadySeconds; left > 0 && (hasSeveralRewards || !interruptedByPlayer); left -= Time.Delta * (interruptedByPlayer ? FastAnimationSpeed : 1))
            yield return null;
        yield return chestView.Open();
    }

    IEnumerator ShowOneByOne(List<IReward> rewards, bool waitsForTaps)
    {
        for (var i = 0; i < rewards.Count; i++)
        {
            var remaining = rewards.Count - 1 - i;
            remainingItemsText.Owner.SetActive(remaining > 0);
            remainingItemsText.Content = Loca.GetText(LocaKeys.Base.RewardPanel.RemainingItems, [remaining]);
            if (chestView.IsOpen)
                chestView.Hop();
            yield return bigItemView.Fly(rewards[i], chestView.Rect.AnchoredPosition.Y);
            if (waitsForTaps)
                yield return WaitForTap();
        }
    }

    IEnumerator WaitForTap()
    {
        interruptedByPlayer = false;
        while (!interruptedByPlayer)
            yield return null;
    }

    static IEnumerable<IReward> ResolveRewards(IReward reward) => reward switch
    {
        LootContainerReward container => container.GetRewards().SelectMany(ResolveRewards),
        InventoryItemReward item => Enumerable.Repeat(reward, (int)Math.Clamp(item.Amount, 0, MostCopies)),
        _ => [reward],
    };
}
