using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Shop;

/// <summary>All offers on four pages: limited bundles, gems, permanent bundles and packages.</summary>
public sealed class ShopPopupPresenter : UiPresenter
{
    /// <summary>During a one-time bonus, gems come from a separate page of the data.</summary>
    const string BonusSuffix = "_bonus";
    const string PermanentSuffix = "_permanent";

    [Authored] ShopPagesView pages = null!;
    [Authored] SceneObject closedNote = null!;

    [Inject] readonly IShopDataProvider shop = null!;
    [Inject] readonly IShopServiceHandler store = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnOpening()
    {
        messageHub.Subscribe<ShopServiceMessages.ShopOffersUpdatedMessage>(_ => RefreshShop(), this);
        messageHub.Subscribe<ShopServiceMessages.ShopOfferExpiredMessage>(_ => RefreshShop(), this);
        messageHub.Publish(new UiMessages.ToggleNavigationBar(false));
        if (!store.IsRequestingProducts)
            RefreshShop();
    }

    protected override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        messageHub.Publish(new UiMessages.ToggleNavigationBar(true));
        store.CloseShop();
    }

    void RefreshShop()
    {
        var bundles = shop.GetAvailableShopOffersByPage(ShopOfferVO.FEATURE_MAIN_TYPE_BUNDLE);
        string gems = ShopOfferVO.FEATURE_MAIN_TYPE_PREMIUM + (shop.OneTimeBonus is null ? "" : BonusSuffix);
        pages.Show(
        [
            (ShopOfferVO.FEATURE_MAIN_TYPE_BUNDLE, ShopOfferGroup.Of(bundles.Where(offer => !offer.IsAlwaysActive))),
            (gems, ShopOfferGroup.Of(shop.GetAvailableShopOffersByPage(gems), shop.OneTimeBonus)),
            (ShopOfferVO.FEATURE_MAIN_TYPE_BUNDLE + PermanentSuffix, ShopOfferGroup.Of(bundles.Where(offer => offer.IsAlwaysActive))),
            (ShopOfferVO.FEATURE_MAIN_TYPE_PACKAGE, ShopOfferGroup.Of(shop.GetAvailableShopOffersByPage(ShopOfferVO.FEATURE_MAIN_TYPE_PACKAGE))),
        ], shop.GetInitialTab());
        closedNote.SetActive(pages.IsEmpty);
    }
}
