using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.SeasonPass;

/// <summary>Sells the premium pass and its levels. Callers must check that the player can afford them.</summary>
public interface ISeasonPassPremiumLadderService : ILadderService
{
    void BuySeasonPass();
    void BuySeasonPassWithLevels();
    void BuySeasonPassLevel();
    void SetSeasonPassBought(bool isBought);

    /// <summary>Shows how much premium currency is missing.</summary>
    /// <param name="onConfirm">Called if the player wants to get more.</param>
    void ShowMissingResourcePopup(long missingResource, Action onConfirm);
}

public sealed class SeasonPassPremiumLadderService(
    SeasonPassPremiumLadderModel model,
    IMessageHubService messageHub,
    IRewardService rewardService,
    IResourcesDataProvider resources,
    IResourceService resourceService,
    IGameDefinitionDataProvider definitions,
    IUiService ui) : LadderService(model, messageHub, rewardService, resources), ISeasonPassPremiumLadderService
{
    /// <summary>The server endpoints of the three purchases.</summary>
    public const string
        RPC_BUY_SEASON_PASS = "ladder_buy_season_pass",
        RPC_BUY_SEASON_PASS_WITH_LEVELS = "ladder_buy_season_pass_with_levels",
        RPC_BUY_SEASON_PASS_LEVEL = "ladder_buy_season_pass_level";

    /// <summary>Any progress on the premium ladder implies ownership of the pass. Every player has it, because the game starts with such progress.</summary>
    public override void UpdateProgress(long maxProgress, LadderStep claimedStep)
    {
        base.UpdateProgress(maxProgress, claimedStep);
        SetSeasonPassBought(true);
    }

    public void BuySeasonPass() => Pay("purchasePass");

    public void BuySeasonPassWithLevels()
    {
        GrantLevels(definitions.GetSeasonPassConstant("purchasePassLevelsCount"));
        Pay("purchaseWithLevels");
    }

    public void BuySeasonPassLevel()
    {
        GrantLevels(1);
        Pay("purchaseSkipLevel");
    }

    public void SetSeasonPassBought(bool isBought)
    {
        if (model.SeasonPassPurchased == isBought)
            return;
        model.SeasonPassPurchased = isBought;
        MessageHub.Publish(new LadderMessages.SeasonPassPurchasedMessage());
    }

    public void ShowMissingResourcePopup(long missingResource, Action onConfirm) =>
        ui.Open(new GenericDecisionUiData
        {
            Title = Loca.GetText(LocaKeys.Base.NotEnoughPremiumPopup.Headline),
            Message = Loca.GetText(LocaKeys.Base.NotEnoughPremiumPopup.Message, [missingResource], missingResource),
            IsCloseButtonActive = true,
            Buttons =
            [
                new GenericDecisionUiData.ButtonData(Loca.GetText(LocaKeys.Base.Generic.Cancel), null, GenericDecisionUiData.ButtonSkin.Secondary),
                new GenericDecisionUiData.ButtonData(Loca.GetText(LocaKeys.Base.Generic.Ok), onConfirm),
            ],
        });

    void Pay(string price) => resourceService.ModifyResource(ResourceIds.Premium, -definitions.GetSeasonPassConstant(price));

    /// <summary>Grants the tokens required for the levels, so that both ladders advance.</summary>
    void GrantLevels(int levels)
    {
        var current = model.LadderDefinition.GetUnLockedStep(model.LadderProgress.MaxProgress)?.RequiredResourceAmount ?? 0;
        var above = model.LadderDefinition.SortedSteps.Where(step => step.RequiredResourceAmount > current).Take(levels).LastOrDefault();
        if (above is not null)
            resourceService.ModifyResource(ResourceIds.SeasonPassTokens, above.RequiredResourceAmount - current);
    }
}

sealed class SeasonPassPremiumLadderListener(
    IMessageHubService messageHub, ISeasonPassPremiumLadderService service, ISeasonPassPremiumLadderDataProvider ladder)
    : LadderListener(messageHub, service, ladder);
