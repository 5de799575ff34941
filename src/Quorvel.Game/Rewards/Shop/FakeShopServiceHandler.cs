using Quorvel.Core;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Shop;

/// <summary>Sells nothing, and says so. Without a store there are no prices to ask for and no purchases to wait for.</summary>
sealed class FakeShopServiceHandler(IMessageHubService messageHub) : IShopServiceHandler
{
    public bool IsRequestingProducts => false;

    public void InitializeShop() { }
    public void UpdateShop(IReadOnlyDictionary<string, List<ShopOfferVO>> pages, IReadOnlyList<string> allProductIds, ShopOneTimeBonusVO? oneTimeBonus) { }

    /// <summary>The shelf in the menu: there the gems cost nothing.</summary>
    public void OpenShop(ShopEntryPoint shopEntryPoint, string? initialTab) =>
        messageHub.Publish(new UiMessages.SwitchMainMenuTabToggle(UiMessages.MainMenuTabType.Shop));

    public void CloseShop() { }
    public void ResolvePendingPurchases() { }
    public void Buy(ShopOfferVO shopOffer) => SayThatNothingIsSold();
    public void PurchaseShopOfferDirectly(string shopOfferId, ShopType shopType) => SayThatNothingIsSold();

    /// <summary>Nobody counts what players would have bought.</summary>
    public void TrackBuyAttempt(ShopOfferVO shopOffer) { }

    void SayThatNothingIsSold() => messageHub.Publish(new AlertMessages.Info(
        Loca.GetText(LocaKeys.Base.ShopPopup.ShopNotAvailableWindow.ShopNotAvailableTitle),
        Loca.GetText(LocaKeys.Base.ShopPopup.ShopNotAvailableWindow.ShopNotAvailableBody), ButtonAction: null, ButtonText: null));
}
