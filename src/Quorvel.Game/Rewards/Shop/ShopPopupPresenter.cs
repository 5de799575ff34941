using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Shop;

/// <summary>All offers, group by group: what ends soon, gems, what is always there, and packages.</summary>
public sealed class ShopPopupPresenter : UiPresenter
{
    /// <summary>While there is a one-time bonus, the gems stand on a page of their own.</summary>
    const string BonusSuffix = "_bonus";

    [Authored] RowList groups = null!;

    [Inject] readonly IShopDataProvider shop = null!;
    [Inject] readonly IShopServiceHandler store = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnOpening()
    {
        messageHub.Subscribe<ShopServiceMessages.ShopOffersUpdatedMessage>(_ => RefreshShop(), this);
        messageHub.Subscribe<ShopServiceMessages.ShopOfferExpiredMessage>(_ => RefreshShop(), this);
        if (!store.IsRequestingProducts)
            RefreshShop();
    }

    protected override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        store.CloseShop();
    }

    void RefreshShop()
    {
        var bundles = shop.GetAvailableShopOffersByPage(ShopOfferVO.FEATURE_MAIN_TYPE_BUNDLE);
        string gems = ShopOfferVO.FEATURE_MAIN_TYPE_PREMIUM + (shop.OneTimeBonus is null ? "" : BonusSuffix);
        ShopOfferGroup[] shown =
        [
            .. ShopOfferGroup.Of(bundles.Where(offer => !offer.IsAlwaysActive)),
            .. ShopOfferGroup.Of(shop.GetAvailableShopOffersByPage(gems), shop.OneTimeBonus),
            .. ShopOfferGroup.Of(bundles.Where(offer => offer.IsAlwaysActive)),
            .. ShopOfferGroup.Of(shop.GetAvailableShopOffersByPage(ShopOfferVO.FEATURE_MAIN_TYPE_PACKAGE)),
        ];
        groups.Show<ShopOfferGroupView, ShopOfferGroup>(shown, (view, group) => view.Show(group));
    }
}

/// <summary>A heading, and its offers below.</summary>
public sealed class ShopOfferGroupView : Component
{
    [Authored] Text titleText = null!;
    [Authored] SceneObject limitedBadgeContainer = null!;
    [Authored] Text limitedBadgeLabelText = null!;
    [Authored] CountdownText limitedBadgeCountdownText = null!;
    [Authored] RowList offers = null!;

    internal void Show(ShopOfferGroup group)
    {
        titleText.Content = group.GroupId.Length > 0 ? Loca.GetShopOfferName(group.GroupId) : Loca.GetText(group.Offers[0].FeatureMainType switch
        {
            ShopOfferVO.FEATURE_MAIN_TYPE_PREMIUM => LocaKeys.Base.ShopPopup.Gems,
            ShopOfferVO.FEATURE_MAIN_TYPE_PACKAGE => LocaKeys.Base.ShopPopup.Packages,
            _ => LocaKeys.Base.ShopPopup.Bundles,
        });
        limitedBadgeLabelText.Content = group.Badge;
        limitedBadgeContainer.SetActive(group.ExpireAt != default);
        if (group.ExpireAt != default)
            limitedBadgeCountdownText.SetEndTimeAndStartCountdown(group.ExpireAt);
        offers.Show<ShopOfferView, ShopOfferVO>(group.Offers, (view, offer) => view.SetProduct(offer, group.BonusOf(offer)));
    }
}

/// <summary>One offer, with its price on the button.</summary>
public sealed class ShopOfferView : Component
{
    [Authored] Text offerNameText = null!;
    [Authored] Text priceText = null!;
    [Authored] Text packageRemainingText = null!;

    /// <summary>Gems have a picture, everything else shows what is in it.</summary>
    [Authored] Image amountImage = null!;
    [Authored] Sprite[] amountImages = [];
    [Authored] RowList rewards = null!;

    [Authored] SceneObject popularBadgeContainer = null!;
    [Authored] Text popularBadgeText = null!;
    [Authored] SceneObject bonusBadgeContainer = null!;
    [Authored] Text bonusBadgeText = null!;

    [Inject] readonly IShopServiceHandler shop = null!;
    [Inject] readonly IUiService ui = null!;

    ShopOfferVO offer = null!;

    internal void SetProduct(ShopOfferVO shown, int bonus)
    {
        offer = shown;
        bool isPremium = offer.FeatureMainType == ShopOfferVO.FEATURE_MAIN_TYPE_PREMIUM;
        offerNameText.Content = isPremium ? NumberLocalization.ToSimpleValue(offer.PremiumAmount) : Loca.GetShopOfferName(offer.OfferId);
        priceText.Content = offer.PaymentProduct.LocalizedPrice;
        packageRemainingText.Content = offer.RemainingPurchases > 0 ? Loca.GetText(LocaKeys.Base.ShopPopup.RemainingPackages, [offer.RemainingPurchases]) : "";
        amountImage.Owner.SetActive(isPremium);
        if (isPremium)
            amountImage.Sprite = amountImages[Math.Clamp(offer.Icon, 0, amountImages.Length - 1)];
        rewards.Show<CollectableView, IReward>(isPremium ? [] : offer.Rewards, (view, reward) => view.ShowReward(reward));

        popularBadgeContainer.SetActive(offer.Popular || offer.BestDeal);
        popularBadgeText.Content = Loca.GetText(offer.Popular ? LocaKeys.Base.ShopPopup.Popular : LocaKeys.Base.ShopPopup.BestDeal);

        // A bonus of now says more than that larger offers are cheaper.
        int percent = bonus > 0 ? bonus : offer.Degression;
        bonusBadgeContainer.SetActive(percent > 0);
        bonusBadgeText.Content = Loca.GetText(LocaKeys.Base.ShopPopup.BonusFormat, [percent]);
    }

    [AuthoredAction] public void Buy() => shop.Buy(offer);
    [AuthoredAction] public void ShowInfo() => ui.Open(new ShopConfirmationPopupUiData(offer));
}
