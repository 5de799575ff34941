using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Crafting;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.ItemAnimation;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.SceneObjects;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>The player's currencies. Amounts still flying to the bar aren't counted yet.</summary>
sealed class TopBarPresenter : UiPresenter
{
    [Authored] CurrencyTargetItem targetItemGold = null!;
    [Authored] CurrencyTargetItem targetItemPremium = null!;
    [Authored] CurrencyTargetItem targetItemExchangeable = null!;

    /// <summary>The target of all resources without a counter of their own.</summary>
    [Authored] TargetItem targetItemForOtherResources = null!;
    [Authored] ExpandableResourceList expandableResourceList = null!;
    [Authored] Transform expandArrow = null!;
    [Authored] OutsideAreaClickDetector backgroundClickBehaviour = null!;

    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IFlyingResourceDataProvider flyingResources = null!;
    [Inject] readonly IPveLadderDataProvider pveLadder = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IUiRegistry registry = null!;

    protected override void OnOpened()
    {
        messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdated, this);
        messageHub.Subscribe<CraftingMessages.CraftingResultCollectedMessage>(OnCraftingResultCollected, this);
        UpdateResourceValues();
        backgroundClickBehaviour.OutsideBackgroundClicked += HideExpandableResourceList;
    }

    protected override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        backgroundClickBehaviour.OutsideBackgroundClicked -= HideExpandableResourceList;
        HideExpandableResourceList();
    }

    /// <returns>Null for resources that the battle tab counts.</returns>
    TargetItem? GetTargetItem(string definitionId) => definitionId switch
    {
        ResourceIds.Gold => targetItemGold,
        ResourceIds.Premium => targetItemPremium,
        ResourceIds.Elixir => targetItemExchangeable,
        ResourceIds.SeasonPassTokens or ResourceIds.Trophies => null,
        _ => targetItemForOtherResources,
    };

    void UpdateResourceValues()
    {
        UpdateTargetResourceValue(targetItemGold, ResourceIds.Gold);
        UpdateTargetResourceValue(targetItemPremium, ResourceIds.Premium);
        UpdateTargetResourceValue(targetItemExchangeable, ResourceIds.Elixir);
    }

    void UpdateTargetResourceValue(CurrencyTargetItem target, string resourceId) =>
        target.Amount = resources.GetResourceAmount(resourceId) - flyingResources.GetActiveFlyingResourceAmount(resourceId);

    void OnResourceUpdated(ResourceMessages.ResourceUpdatedMessage message)
    {
        if (message.Origin is { } origin)
        {
            if (GetTargetItem(message.Resource.DefinitionId) is not { } target)
                return;
            messageHub.Publish(new FlyingResourceMessages.ShowFlyingResource(
                message.Resource.Definition, origin, target.TargetId, ResourceValue: 1, message.ChangeAmount, OnFlyingResourcesReached));
        }

        UpdateResourceValues();
    }

    void OnCraftingResultCollected(CraftingMessages.CraftingResultCollectedMessage message)
    {
        if (message.OptionalFeedbackSource is { } origin)
            messageHub.Publish(new FlyingResourceMessages.ShowFlyingResource(
                message.Result, origin, targetItemForOtherResources.TargetId, ResourceValue: 1, message.Amount, OnFinished: null));
    }

    /// <summary>Also called if the last icon didn't arrive: the counter ends at the correct amount in any case.</summary>
    void OnFlyingResourcesReached(string definitionId, bool arrived)
    {
        if (flyingResources.GetActiveFlyingResourceAmount(definitionId) < 1 && GetTargetItem(definitionId) is CurrencyTargetItem counter)
            counter.Amount = resources.GetResourceAmount(definitionId);
    }

    [AuthoredAction]
    public void GoToShop()
    {
        if (!pveLadder.IsPvpUnlocked())
        {
            ui.Open(new GenericTextUiData(Loca.GetText(LocaKeys.Base.Generic.Info), Loca.GetText(LocaKeys.Base.ShopPopup.LockedBeforePvP)));
            return;
        }

        messageHub.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToShopTabStateEvent));

        // If the shop is open already, the player may have selected a locked tab since.
        messageHub.Publish(new UiMessages.SwitchMainMenuTabToggle(UiMessages.MainMenuTabType.Shop));
        if (registry.IsUiOpen(UiViews.Catalogue.PveMap))
            ui.CloseUi(UiViews.Catalogue.PveMap);
    }

    [AuthoredAction] public void ShowExchangeableInfo() => messageHub.ShowResourceInfo(resources.GetResource(ResourceIds.Elixir));

    [AuthoredAction] public void ToggleExpandableResourceList() => UpdateExpandableResourceList(!expandableResourceList.Owner.ActiveSelf);
    void HideExpandableResourceList() => UpdateExpandableResourceList(false);

    void UpdateExpandableResourceList(bool expand)
    {
        if (expand == expandableResourceList.Owner.ActiveSelf)
            return;
        if (expand)
            expandableResourceList.Owner.Unfold();
        else
            expandableResourceList.Owner.SetActive(false);
        expandArrow.LocalScale = new(1, expand ? -1 : 1, 1);
        messageHub.Publish(new UiMessages.FoldWithBackKey(expand ? HideExpandableResourceList : null));
    }
}

/// <summary>Counts arriving resources, in abbreviated notation.</summary>
sealed class CurrencyTargetItem : TargetItemProgressText
{
    /// <summary>The amount is negative while a gain that was spent already is still flying.</summary>
    protected override void SetText() => Text?.SetSimpleValue(Math.Max(0, Amount));
}
