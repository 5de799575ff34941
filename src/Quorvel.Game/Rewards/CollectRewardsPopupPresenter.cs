using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <param name="Callback">When the player takes them.</param>
public sealed record CollectRewardsPopupUiData(string Description, IReadOnlyList<IReward> Rewards, Action? Callback) : IUiData;

/// <summary>Lists rewards and lets the player take them all at once.</summary>
public sealed class CollectRewardsPopupPresenter : UiPresenter<CollectRewardsPopupUiData>
{
    /// <summary>A row that is cut off tells that there are more.</summary>
    const float ScrolledPart = 0.9f;

    [Authored] RectTransform content = null!;
    [Authored] RectTransform rewardArea = null!;

    /// <summary>Through which the rewards are seen. It grows with them, up to what fits on the screen.</summary>
    [Authored] LayoutElement rewardWindow = null!;
    [Authored] float largestWindow;
    [Authored] SceneObject rewardTemplate = null!;
    [Authored] Text description = null!;
    [Authored] DefaultButton collectButton = null!;

    [Inject] readonly Container container = null!;

    protected override void OnLoaded() => collectButton.OnClick.Add(() =>
    {
        UiData.Callback?.Invoke();
        Close();
    });

    protected override void OnSetInitialData()
    {
        foreach (var reward in UiData.Rewards)
        {
            var view = container.Instantiate<RewardView>(rewardTemplate, rewardArea);
            view.Owner.SetActive(true);
            view.SetReward(reward);
        }

        description.Owner.SetActive(UiData.Description.Length > 0);
        description.Content = UiData.Description;
        Layout.Rebuild(rewardArea);
        var height = rewardArea.Rect.Height;
        rewardWindow.Min = new(-1, height <= largestWindow ? height : largestWindow * ScrolledPart);
        Layout.Rebuild(content);
    }

    protected override void OnUnloaded()
    {
        collectButton.OnClick.RemoveAll();
        base.OnUnloaded();
    }

    protected override void OnDisabled()
    {
        foreach (var view in rewardArea.Children)
            EngineObject.Destroy(view.Owner);
    }
}
