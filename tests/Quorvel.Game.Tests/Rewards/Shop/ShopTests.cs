using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Shop;
using Quorvel.Tests.MainMenu;
using Quorvel.Ui;

namespace Quorvel.Tests.Shop;

public sealed class ShopTests : MenuGame
{
    [Theory]
    [InlineData(1100, 1000, 10)]
    [InlineData(1000, 1000, 0)]
    [InlineData(0, 100, -99)]
    [InlineData(100, 0, 0)]
    public void Larger_offers_show_their_advantage_over_the_smallest_one(int amount, int original, int percent) =>
        Assert.Equal(percent, (Offer(0) with { PremiumAmount = amount, OriginalPremiumAmount = original }).Degression);

    [Theory]
    [InlineData(2, 1, 0, 2)]
    [InlineData(3, 2, 1, 1)]
    [InlineData(null, 2, 1, 1)]
    [InlineData(null, 5, 1, 0)]
    [InlineData(null, 5, 4, 2)]
    public void An_offer_without_a_valid_icon_gets_a_picture_by_its_position(int? icon, int offers, int place, int picture) =>
        Assert.Equal(picture, (Offer(0) with { Icon = icon }).GetPicture(pictures: 3, offers, place));

    [Theory]
    [InlineData(10, 10, 0, 0)]
    [InlineData(10, 20, 10, 20)]
    public void A_bonus_shared_by_all_bundles_of_a_group_is_not_shown_on_the_offers(int one, int other, int onOne, int onOther)
    {
        var group = Assert.Single(ShopOfferGroup.Of([Offer(one), Offer(other)]));
        Assert.Equal([onOne, onOther], group.Offers.Select(group.BonusOf));
    }

    static ShopOfferVO Offer(int bonus) => new("offer", new("1 €", 100)) { FeatureMainType = ShopOfferVO.FEATURE_MAIN_TYPE_BUNDLE, Bonus = bonus };

    [Fact]
    public void Players_with_too_few_gems_are_sent_to_the_shop_and_others_pay_once()
    {
        Start(tokens: 60, claimed: 60);
        List<string> said = [];
        void Ask() => Game.Do(() => Resolve<IMessageHubService>().Publish(new ShopUiMessages.ShowPremiumConfirmationMessage(
            new(null, null, () => -50, ""), () => said.Add("paid"), () => said.Add("not paid"))));

        Ask();
        RunUntilActive("PremiumConfirmationPopup/Go");
        Tap("PremiumConfirmationPopup/Go");
        RunUntilActive("ShopTabPanel");
        Assert.Equal(["not paid"], said);

        Game.Do(() => Resolve<IResourceService>().ModifyResource(ResourceIds.Premium, 50, source: ResourceUpdateSource.Cheat));
        Ask();
        RunUntilActive("PremiumConfirmationPopup/Go");
        Tap("PremiumConfirmationPopup/Go");
        Assert.Equal(["not paid", "paid"], said);
    }

    [Fact]
    public void The_shop_hides_other_views_and_restores_them_when_it_closes()
    {
        Start(tokens: 60, claimed: 60);
        var ui = Resolve<IUiService>();
        var hub = Resolve<IMessageHubService>();
        Game.Do(() => ui.OpenUi(UiViews.Catalogue.GenericTextPopup, UiLayers.Shops, new GenericTextUiData("Before", "It waits.")));
        RunUntilActive("GenericTextPopup");

        Game.Do(() => hub.Publish(new ShopServiceMessages.ShowShop()));
        RunUntilActive("ShopPopup");
        Game.Step(1);
        Assert.Null(Game.Touch.Find("GenericTextPopup"));
        Assert.False(IsHudVisible());

        Tap("ShopPopup/Close");
        RunUntilActive("GenericTextPopup");
        Assert.True(IsHudVisible());
        Assert.Silent(Game.Errors);

        static bool IsHudVisible() => Scenes.FindActive("MainMenuBottomBar")!.Find<UiPresenter>()!.UiLayer!.Visible;
    }

    [Theory]
    [InlineData(PaymentErrorCode.PaymentWalletReceiptValidationError, nameof(ShopServiceMessages.PurchaseErrorMessage))]
    [InlineData(PaymentErrorCode.PaymentProviderItemAlreadyOwnedError, nameof(ShopServiceMessages.ResolvePendingPurchasesRequest))]
    [InlineData((PaymentErrorCode)10, "")]
    public void Already_owned_items_are_delivered_and_other_known_errors_are_shown(PaymentErrorCode error, string answer)
    {
        Start(tokens: 60, claimed: 60);
        var hub = Resolve<IMessageHubService>();
        List<string> said = [];
        hub.Subscribe<ShopServiceMessages.PurchaseErrorMessage>(message => said.Add(message.GetType().Name), this);
        hub.Subscribe<ShopServiceMessages.ResolvePendingPurchasesRequest>(message => said.Add(message.GetType().Name), this);

        Game.Do(() => Resolve<IShopErrorHandler>().Handle("buy", error, sessionTrackingId: "", isWarning: false, payload: ""));
        Assert.Equal(answer, string.Join(' ', said));
    }

    [Fact]
    public void The_offers_can_be_queried_without_a_store()
    {
        Start(tokens: 60, claimed: 60);
        var shop = Resolve<IShopDataProvider>();

        Assert.Equal(["fake_shop_one"], shop.GetPageIds());
        Assert.Equal("fake_shop_one", shop.GetInitialTab());
        Assert.Equal(6, shop.GetAllAvailableShopOffers().Count);
        Assert.Equal(shop.GetAllAvailableShopOffers().Select(offer => offer.OfferId), shop.GetAllProductIdentifiers());
        Assert.Equal("qrv_can_diamonds_500", shop.GetShopOfferByOfferId("qrv_can_diamonds_500")?.OfferId);
        Assert.Null(shop.GetShopOfferByOfferId("feast"));
        // All offers lack a product ID, so the first one matches.
        Assert.Equal("qrv_handful_diamonds_30", shop.GetShopOfferByProductId(null)?.OfferId);
        Assert.Null(shop.GetShopOfferByProductId("feast"));
    }
}
