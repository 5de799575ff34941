using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.SeasonPass;

/// <summary>Announces a new season.</summary>
/// <param name="Banner">The name of the season's banner.</param>
public sealed record SeasonPassStartUiData(long Iteration, string Banner) : IUiData<SeasonPassStartUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.SeasonPassStartPopUp;
    public static SeasonPassStartUiData Sample => new(3, "illu_battle_pass_top_cheese");
}

public sealed class SeasonPassStartPopupPresenter : UiPresenter<SeasonPassStartUiData>
{
    [Authored] LoadedPicture seasonBanner = null!;
    [Authored] Text seasonText = null!;

    [Inject] readonly ISeasonPassService seasonPass = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnSetInitialData()
    {
        seasonBanner.Show(UiData.Banner);
        seasonText.Content = Loca.GetText(LocaKeys.Features.Ladder.SeasonPass.SeasonIterationText, [UiData.Iteration]);
    }

    [AuthoredAction]
    public void OnContinueButtonClicked()
    {
        Close();
        messageHub.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToSeasonPass));
        // The rewards were already granted at the end of the last season; now the player sees them.
        seasonPass.ShowLeftOver();
    }
}
