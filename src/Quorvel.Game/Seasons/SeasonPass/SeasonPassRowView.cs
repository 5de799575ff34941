using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.SeasonPass;

/// <summary>A level with its two rewards, or the place between two levels where the next one is for sale.</summary>
public sealed class SeasonPassRowView : UiBehaviour
{
    public const int BuysLevel = -1;

    [Authored] SceneObject level = null!;
    [Authored] LadderStepItemView freeStepItemView = null!;
    [Authored] LadderStepItemView premiumStepItemView = null!;
    [Authored] SceneObject levelReached = null!;
    [Authored] SceneObject trackReached = null!;
    [Authored] Text levelText = null!;
    [Authored] SceneObject levelIcon = null!;
    [Authored] SceneObject currentLevelIndicator = null!;

    [Authored] SceneObject offer = null!;
    [Authored] Text buySeasonPassLevelCostText = null!;

    [Inject] readonly ISeasonPassLadderDataProvider seasonPass = null!;
    [Inject] readonly ISeasonPassPremiumLadderService premiumLadder = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;

    bool isLevel;

    // Once: rows come and go with every scroll.
    protected override void OnCreated() => messageHub.Subscribe<LadderMessages.LadderStepClaimedMessage>(_ => UpdateClaimButtons(), this);

    protected override void OnDestroyed() => messageHub.UnsubscribeAll(this);

    /// <param name="index">Of the level's steps, or <see cref="BuysLevel"/>.</param>
    public void Show(int index)
    {
        isLevel = index != BuysLevel;
        level.SetActive(isLevel);
        offer.SetActive(!isLevel);
        if (!isLevel)
        {
            trackReached.SetActive(false);
            buySeasonPassLevelCostText.Content = NumberLocalization.ToSimpleValue(Price);
            return;
        }

        var free = seasonPass.GetFreeLadderSteps()[index];
        var progress = seasonPass.GetFreeLadderProgress();
        var isReached = free.RequiredResourceAmount <= progress.CurrentProgress;
        freeStepItemView.SetData(LadderIds.SeasonPassFree, progress, free);
        premiumStepItemView.SetData(LadderIds.SeasonPassPremium, seasonPass.GetPremiumLadderProgress(), seasonPass.GetPremiumLadderSteps()[index]);
        premiumStepItemView.SetLockedState(!seasonPass.SeasonPassPurchased);

        // Everybody stands on the first step from the start: it has paid nothing, and shows its ticket only.
        freeStepItemView.Owner.SetActive(index > 0);
        premiumStepItemView.Owner.SetActive(index > 0);

        // The first two steps are the way in; from the third on the levels are counted.
        levelText.Owner.SetActive(index > 1);
        levelText.SetFormatted("{0}", index - 1);
        levelIcon.SetActive(index <= 1);
        levelReached.SetActive(isReached);
        trackReached.SetActive(isReached);
        currentLevelIndicator.SetActive(index > 0 && isReached && free.NextStep is { } next && progress.CurrentProgress < next.RequiredResourceAmount);
        UpdateClaimButtons();
    }

    /// <summary>One button in the whole list: the player climbs both ladders together, level by level, and takes the premium reward first.</summary>
    void UpdateClaimButtons()
    {
        if (!isLevel)
            return;
        var isPremiumNext = ShouldPremiumStepBeClaimed();
        premiumStepItemView.UpdateClaimState(isPremiumNext && premiumStepItemView.CanBeClaimed);
        freeStepItemView.UpdateClaimState(!isPremiumNext && freeStepItemView.CanBeClaimed);
    }

    bool ShouldPremiumStepBeClaimed() => seasonPass.SeasonPassPurchased
        && seasonPass.GetPremiumLadderProgress().NextClaimableStep is { } premium
        && !(seasonPass.GetFreeLadderProgress().NextClaimableStep?.RequiredResourceAmount < premium.RequiredResourceAmount);

    int Price => definitions.GetSeasonPassConstant("purchaseSkipLevel");
    string PriceText => $"{IconFactory.GetInlineIcon(ResourceIds.Premium)}{NumberLocalization.ToSimpleValue(Price)}";

    [AuthoredAction]
    public void OnBuySeasonPassLevel()
    {
        var missing = Price - resources.GetResourceAmount(ResourceIds.Premium);
        if (missing > 0)
        {
            premiumLadder.ShowMissingResourcePopup(
                missing, () => messageHub.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToShopTabStateEvent)));
            return;
        }

        ShowSeasonPassLevelBuyPopup();
    }

    void ShowSeasonPassLevelBuyPopup() =>
        ui.Open(new GenericDecisionUiData
        {
            Title = Loca.GetText(LocaKeys.Features.Ladder.SeasonPass.SeasonPassHeader),
            Message = Loca.GetText(LocaKeys.Features.Ladder.SeasonPass.SeasonPass_Buy_Level_Description),
            IsCloseButtonActive = true,
            Buttons =
            [
                new GenericDecisionUiData.ButtonData(Loca.GetText(LocaKeys.Base.Generic.Cancel), null, GenericDecisionUiData.ButtonSkin.Secondary),
                new GenericDecisionUiData.ButtonData($"{Loca.GetText(LocaKeys.Base.Generic.Ok)} {PriceText}", () =>
                {
                    premiumLadder.BuySeasonPassLevel();
                    ui.OpenUi(UiViews.Catalogue.SeasonPassLevelUnlockPopUp);
                }),
            ],
        });
}
