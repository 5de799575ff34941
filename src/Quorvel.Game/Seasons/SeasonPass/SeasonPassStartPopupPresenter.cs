using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.SeasonPass;

/// <summary>Announces a season.</summary>
/// <param name="Banner">The season's large picture.</param>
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
        // These rewards were granted when the last season ended. Here the player sees them for the first time.
        seasonPass.ShowLeftOver();
    }
}
