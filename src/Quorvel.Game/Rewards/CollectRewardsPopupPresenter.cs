using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <param name="Callback">When the player takes them.</param>
public sealed record CollectRewardsPopupUiData(string Description, IReadOnlyList<IReward> Rewards, Action? Callback) : IUiData<CollectRewardsPopupUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.CollectRewardsPopup;
    public static CollectRewardsPopupUiData Sample => new("", SampleRewards.All, null);
}

/// <summary>Lists rewards and lets the player take them all at once.</summary>
public sealed class CollectRewardsPopupPresenter : UiPresenter<CollectRewardsPopupUiData>
{
    /// <summary>A row that is cut off tells that there are more.</summary>
    const float ScrolledPart = 0.9f;

    [Authored] RectTransform content = null!;
    [Authored] RowList rewards = null!;

    /// <summary>Through which the rewards are seen. It grows with them, up to what fits on the screen.</summary>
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
