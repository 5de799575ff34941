using System.Collections;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Rewards;

/// <summary>Presents an item that the player has just received.</summary>
public sealed record UnlockCollectablePopupUiData(IReward Reward) : IUiData<UnlockCollectablePopupUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.UnlockCollectablePopup;
    public static UnlockCollectablePopupUiData Sample => new(new UnlockQuestTypeReward(QuestsTabType.Daily, default));
}

public sealed class UnlockCollectablePopupPresenter : UiPresenter<UnlockCollectablePopupUiData>
{
    const float TapToContinueDelay = 0.8f;

    [Authored] CardDetailedView card = null!;
    [Authored] Text headline = null!;
    [Authored] SceneObject tapToContinue = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly CollectableLooks looks = null!;

    protected override void OnSetInitialData()
    {
        if (RewardHelpers.IsNewUnit(resources, UiData.Reward, out var unit))
            ui.Open(new UnitRevealUiData(unit!));
        headline.Content = "";
        tapToContinue.SetActive(false);
        StartRoutine(Show());
    }

    IEnumerator Show()
    {
        yield return card.Fly(UiData.Reward, -Rect.Rect.Height / 2);
        headline.Content = looks.Of(UiData.Reward).Headline;
        yield return Wait.Seconds(TapToContinueDelay);
        tapToContinue.SetActive(true);
    }

    protected override void OnClosed() => messageHub.Publish(new RewardMessages.RewardsCollectionCompleted());
}
