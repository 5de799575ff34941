using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>Describes an item and, as long as the player lacks the trophies to unlock it, shows how many it requires.</summary>
public sealed class CollectableInfoPopupPresenter : UiPresenter<CollectableUiData>
{
    [Authored] RectTransform content = null!;
    [Authored] CollectableView collectableView = null!;
    [Authored] Text headline = null!;
    [Authored] Text description = null!;
    [Authored] SceneObject requirement = null!;
    [Authored] Text requirementText = null!;

    [Inject] readonly IResourcesDataProvider resources = null!;

    protected override void OnSetInitialData()
    {
        collectableView.Show(UiData);
        headline.Content = collectableView.Look.Title;
        description.Content = collectableView.Look.Description;

        var trophies = resources.GetResource(ResourceIds.Trophies);
        var isMissing = UiData.LadderStep is { } step && trophies.Amount < step.RequiredResourceAmount;
        requirement.SetActive(isMissing);
        if (isMissing)
        {
            var amount = UiData.LadderStep!.RequiredResourceAmount;

            // As a string, because numbers are shortened: 1350 would be 1.3K.
            requirementText.Content = Loca.GetText(
                LocaKeys.Features.Ladder.RewardInfoPopup.requirementsText, [$"{amount}", trophies.Definition.GetLocalizedName(amount)]);
        }

        Layout.Rebuild(content);
    }
}
