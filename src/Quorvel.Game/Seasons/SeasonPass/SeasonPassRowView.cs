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

/// <summary>A level with its free and premium rewards, or the offer to buy the next level.</summary>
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
    [Authored] SceneObject badge = null!;

    /// <summary>Shown in place of the first step's rewards.</summary>
    [Authored] SceneObject tickets = null!;

    [Authored] SceneObject offer = null!;
    [Authored] Text buySeasonPassLevelCostText = null!;

    [Inject] readonly ISeasonPassLadderDataProvider seasonPass = null!;
    [Inject] readonly ISeasonPassPremiumLadderService premiumLadder = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;

    bool isLevel;

    // Subscribe only once: scrolling constantly enables and disables rows.
    protected override void OnCreated() => messageHub.Subscribe<LadderMessages.LadderStepClaimedMessage>(_ => UpdateClaimButtons(), this);

    protected override void OnDestroyed() => messageHub.UnsubscribeAll(this);

    /// <param name="index">The index of the level's steps, or <see cref="BuysLevel"/>.</param>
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

        // The first step is claimed from the start, and has neither a reward nor a level.
        freeStepItemView.Owner.SetActive(index > 0);
        premiumStepItemView.Owner.SetActive(index > 0);
        badge.SetActive(index > 0);
        tickets.SetActive(index == 0);

        // Level numbers start at the third step.
        levelText.Owner.SetActive(index > 1);
        levelText.SetFormatted("{0}", index - 1);
        levelIcon.SetActive(index == 1);
        levelReached.SetActive(isReached);
        trackReached.SetActive(isReached);
        currentLevelIndicator.SetActive(index > 0 && isReached && free.NextStep is { } next && progress.CurrentProgress < next.RequiredResourceAmount);
        UpdateClaimButtons();
    }

    /// <summary>Shows a single claim button in the whole list: levels are claimed in order, and the premium reward before the free one.</summary>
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
