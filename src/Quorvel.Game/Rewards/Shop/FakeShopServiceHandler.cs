using Quorvel.Core;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Shop;

/// <summary>Stands in for a missing store: every purchase attempt shows a message that the shop is not available.</summary>
sealed class FakeShopServiceHandler(IMessageHubService messageHub) : IShopServiceHandler
{
    public bool IsRequestingProducts => false;

    public void InitializeShop() { }
    public void UpdateShop(IReadOnlyDictionary<string, List<ShopOfferVO>> pages, IReadOnlyList<string> allProductIds, ShopOneTimeBonusVO? oneTimeBonus) { }

    /// <summary>Opens the shop tab of the main menu, where gems are free.</summary>
    public void OpenShop(ShopEntryPoint shopEntryPoint, string? initialTab) =>
        messageHub.Publish(new UiMessages.SwitchMainMenuTabToggle(UiMessages.MainMenuTabType.Shop));

    public void CloseShop() { }
    public void ResolvePendingPurchases() { }
    public void Buy(ShopOfferVO shopOffer) => SayThatNothingIsSold();
    public void PurchaseShopOfferDirectly(string shopOfferId, ShopType shopType) => SayThatNothingIsSold();

    /// <summary>No-op: there is no analytics service.</summary>
    public void TrackBuyAttempt(ShopOfferVO shopOffer) { }

    void SayThatNothingIsSold() => messageHub.Publish(new AlertMessages.Info(
        Loca.GetText(LocaKeys.Base.ShopPopup.ShopNotAvailableWindow.ShopNotAvailableTitle),
        Loca.GetText(LocaKeys.Base.ShopPopup.ShopNotAvailableWindow.ShopNotAvailableBody), ButtonAction: null, ButtonText: null));
}
