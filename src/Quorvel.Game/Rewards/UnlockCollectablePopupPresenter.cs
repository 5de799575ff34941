using System.Collections;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Rewards;

/// <summary>One thing that has just become the player's.</summary>
public sealed record UnlockCollectablePopupUiData(IReward Reward) : IUiData<UnlockCollectablePopupUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.UnlockCollectablePopup;
    public static UnlockCollectablePopupUiData Sample => new(SampleRewards.Gems);
}

public sealed class UnlockCollectablePopupPresenter : UiPresenter<UnlockCollectablePopupUiData>
{
    const float TapToContinueDelay = 0.8f;

    [Authored] CardDetailedView card = null!;
    [Authored] SceneObject tapToContinue = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IUiService ui = null!;

    protected override void OnSetInitialData()
    {
        if (RewardHelpers.IsNewUnit(resources, UiData.Reward, out var unit))
            ui.Open(new UnitRevealUiData(unit!));
        tapToContinue.SetActive(false);
        StartRoutine(Show());
    }

    IEnumerator Show()
    {
        yield return card.Fly(UiData.Reward, -Rect.Rect.Height / 2);
        yield return Wait.Seconds(TapToContinueDelay);
        tapToContinue.SetActive(true);
    }

    protected override void OnClosed() => messageHub.Publish(new RewardMessages.RewardsCollectionCompleted());
}
