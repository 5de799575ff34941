using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Shop;

/// <summary>Opens the shop, asks for confirmation before premium currency is spent, and reports the results of purchases.</summary>
sealed class UiShopService(IMessageHubService messageHub, IUiService ui, IResourcesDataProvider resources, ITutorialDataProvider tutorials)
    : IInitializable, IDisposable
{
    /// <summary>Layers that are hidden while the shop is open.</summary>
    static readonly UiLayerDefinition[] uiLayersToHide = [UiLayers.Hud, UiLayers.Panels, UiLayers.CameraPanels, UiLayers.Popups, UiLayers.AllianceChat];

    readonly HashSet<IUiDefinition> otherActiveShopViews = [];

    /// <summary>Views to reopen when the shop closes.</summary>
    IUiDefinition[] putAside = [];
    bool isShopOpen;

    public void Initialize()
    {
        On<ShopServiceMessages.ShowShop>(_ => ShowShop());
        On<ShopServiceMessages.PurchaseErrorMessage>(OnPurchaseError);
        On<ShopServiceMessages.PurchaseCancelledMessage>(_ => Tell(
            LocaKeys.Base.ShopPopup.PurchaseCancelledHeader, Loca.GetText(LocaKeys.Base.ShopPopup.PurchaseCancelledMessage)));
        On<ShopServiceMessages.PendingPurchaseResolved>(_ => Tell(
            LocaKeys.Base.ShopPopup.PendingPurchaseHeader, Loca.GetText(LocaKeys.Base.ShopPopup.PendingPurchaseMessage)));
        On<ShopServiceMessages.OfferPurchased>(OnOfferPurchased);
        On<ShopUiMessages.ShowPremiumConfirmationMessage>(
            m => ui.Open(new PremiumPopupUiData(m.PremiumFeature, m.PurchaseAction, m.CancelAction, m.CloseAt, m.CloseAtAction)));
        On<ShopUiMessages.ShowNotEnoughResourcesMessage>(
            m => ui.Open(new SubstitutionPopupUiData(m.PremiumFeature, m.MissingResources, m.PurchaseCallback, m.CancelCallback)));
        ui.UiOpened += OnUiOpened;
        ui.UiClosed += OnUiClosed;
    }

    public void Dispose()
    {
        messageHub.UnsubscribeAll(this);
        ui.UiOpened -= OnUiOpened;
        ui.UiClosed -= OnUiClosed;
    }

    /// <param name="requiredAmount">The price in gems; may be negative.</param>
    public bool HasEnoughPremium(long requiredAmount) => Math.Abs(requiredAmount) <= resources.GetResourceAmount(ResourceIds.Premium);

    void On<T>(Action<T> handle) where T : IMessage => messageHub.Subscribe(handle, this);

    void ShowShop()
    {
        putAside = [.. otherActiveShopViews];
        foreach (var view in putAside)
            ui.CloseUi(view, UiLayers.Shops);
        ui.OpenUi(UiViews.Catalogue.ShopPopup, UiLayers.Shops);
    }

    void OnUiOpened(IUiDefinition view, UiLayerDefinition layer)
    {
        if (view == UiViews.Catalogue.ShopPopup)
            SetShopOpen(true);
        else if (layer == UiLayers.Shops)
            otherActiveShopViews.Add(view);
    }

    void OnUiClosed(IUiDefinition view, UiLayerDefinition layer)
    {
        if (view == UiViews.Catalogue.ShopPopup)
        {
            SetShopOpen(false);
            foreach (var other in putAside)
                ui.OpenUi(other, UiLayers.Shops);
            putAside = [];
        }
        else if (layer == UiLayers.Shops)
            otherActiveShopViews.Remove(view);

        // The reward panel restores the layers it has hidden, so hide them again.
        if (isShopOpen && view == UiViews.Catalogue.RewardPanel)
            SetShopOpen(true);
    }

    void SetShopOpen(bool isOpen)
    {
        isShopOpen = isOpen;
        foreach (var layer in uiLayersToHide)
            ui.SetLayerVisible(layer, !isOpen);
    }

    /// <summary>Silent during tutorials, which the alert would abort.</summary>
    void OnPurchaseError(ShopServiceMessages.PurchaseErrorMessage error)
    {
        if (!tutorials.IsTutorialRunning())
            Tell(LocaKeys.Base.ShopPopup.ShopErrorHeader, $"{Loca.GetText(LocaKeys.Base.ShopPopup.ShopErrorMessage)}\nError {error.ErrorCode}: {error.ErrorMessage}");
    }

    void OnOfferPurchased(ShopServiceMessages.OfferPurchased purchase)
    {
        if (purchase.ReceivedRewards.Count > 0)
            messageHub.Publish(new RewardMessages.ShowReceivedRewards(
                purchase.ReceivedRewards, RewardChestAnimation.None, OnCloseCallback: null, SkipToOverview: false, Source: null, Header: null));
    }

    void Tell(string headline, string message) => messageHub.Publish(new AlertMessages.Info(Loca.GetText(headline), message, ButtonAction: null, ButtonText: null));
}
