using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>Offers to swap a new hero into a full deck.</summary>
public sealed record QuickUnitSwapPopupData(UnitDefinition UnitDefinition) : IUiData<QuickUnitSwapPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.QuickUnitSwapPopup;
    public static QuickUnitSwapPopupData Sample => new(new UnitDefinition("unit_coldMage"));
}

/// <summary>Shows the offer first, then a hint over the deck to choose the hero to be replaced.</summary>
public sealed class QuickUnitSwapPopupPresenter : UiPresenter<QuickUnitSwapPopupData>
{
    [Authored] CollectableView unitCardView = null!;
    [Authored] SceneObject content = null!;
    [Authored] SceneObject infoPanel = null!;
    [Authored] SceneObject background = null!;

    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnSetInitialData()
    {
        unitCardView.ShowUnit(UiData.UnitDefinition);
        ShowInfoPanel(false);
    }

    [AuthoredAction]
    public void OnSwap()
    {
        ShowInfoPanel(true);
        messageHub.Publish(new DeckMessages.QuickSwapUnitStarted(UiData.UnitDefinition));
    }

    protected override void OnClosed()
    {
        messageHub.Publish(new DeckMessages.QuickSwapUnitEnded());
        messageHub.Publish(new RetentionTestMessages.PauseSurvey(IsPaused: false));
    }

    void ShowInfoPanel(bool active)
    {
        background.SetActive(!active);
        content.SetActive(!active);
        infoPanel.SetActive(active);
    }
}
