using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.SeasonPass;

/// <summary>Offers the premium pass, with or without additional levels.</summary>
public sealed class SeasonPassBuyPopUpPresenter : UiPresenter
{
    [Authored] Text buyPassWithLevelsDescriptionText = null!;
    [Authored] Text levelsText = null!;
    [Authored] Text premiumPriceText = null!;
    [Authored] Text premiumPlusPriceText = null!;

    [Inject] readonly ISeasonPassPremiumLadderService premiumLadder = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;

    protected override void OnOpening()
    {
        var levels = definitions.GetSeasonPassConstant("purchasePassLevelsCount");
        buyPassWithLevelsDescriptionText.Content = Loca.GetText(LocaKeys.Features.Ladder.SeasonPass.SeasonPass_GoldenTicket_Plus_Description, [levels]);
        levelsText.Content = NumberLocalization.ToAddedValue(levels);
        premiumPriceText.Content = NumberLocalization.ToSimpleValue(definitions.GetSeasonPassConstant("purchasePass"));
        premiumPlusPriceText.Content = NumberLocalization.ToSimpleValue(definitions.GetSeasonPassConstant("purchaseWithLevels"));
    }

    [AuthoredAction] public void OnBuySeasonPass() => Buy("purchasePass", premiumLadder.BuySeasonPass);
    [AuthoredAction] public void OnBuySeasonPassWithLevels() => Buy("purchaseWithLevels", premiumLadder.BuySeasonPassWithLevels);

    void Buy(string price, Action purchase)
    {
        var missing = definitions.GetSeasonPassConstant(price) - resources.GetResourceAmount(ResourceIds.Premium);
        if (missing > 0)
        {
            premiumLadder.ShowMissingResourcePopup(missing, OnMissingResourceConfirmed);
            return;
        }

        purchase();
        Close();
        ui.OpenUi(UiViews.Catalogue.SeasonPassUnlockPopUp);
    }

    void OnMissingResourceConfirmed()
    {
        Close();
        messageHub.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToShopTabStateEvent));
    }
}
