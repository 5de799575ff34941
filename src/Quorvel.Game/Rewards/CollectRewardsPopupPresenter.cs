using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <param name="Callback">Called when the player collects the rewards.</param>
public sealed record CollectRewardsPopupUiData(string Description, IReadOnlyList<IReward> Rewards, Action? Callback) : IUiData<CollectRewardsPopupUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.CollectRewardsPopup;
    public static CollectRewardsPopupUiData Sample => new("", SampleRewards.All, null);
}

/// <summary>Lists rewards and lets the player take them all at once.</summary>
public sealed class CollectRewardsPopupPresenter : UiPresenter<CollectRewardsPopupUiData>
{
    /// <summary>Cuts off the last row of a scrolling list, to hint at further rewards.</summary>
    const float ScrolledPart = 0.9f;

    [Authored] RectTransform content = null!;
    [Authored] RowList rewards = null!;

    /// <summary>The viewport of the reward list. It grows with the list, up to <see cref="largestWindow"/>.</summary>
    [Authored] LayoutElement rewardWindow = null!;
    [Authored] float largestWindow;
    [Authored] Text description = null!;

    protected override void OnSetInitialData()
    {
        rewards.Show<RewardView, IReward>(UiData.Rewards, (view, reward) => view.SetReward(reward));
        description.Owner.SetActive(UiData.Description.Length > 0);
        description.Content = UiData.Description;
        var height = rewards.Rect.Rect.Height;
        rewardWindow.Min = new(-1, height <= largestWindow ? height : largestWindow * ScrolledPart);
        Layout.Rebuild(content);
    }

    [AuthoredAction]
    public void Collect()
    {
        UiData.Callback?.Invoke();
        Close();
    }
}
