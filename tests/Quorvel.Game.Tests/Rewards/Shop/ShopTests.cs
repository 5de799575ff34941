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
    public void A_larger_offer_tells_how_much_more_it_brings_than_the_smallest(int amount, int original, int percent) =>
        Assert.Equal(percent, (Offer(0) with { PremiumAmount = amount, OriginalPremiumAmount = original }).Degression);

    [Theory]
    [InlineData(2, 1, 0, 2)]
    [InlineData(3, 2, 1, 1)]
    [InlineData(null, 2, 1, 1)]
    [InlineData(null, 5, 1, 0)]
    [InlineData(null, 5, 4, 2)]
    public void Where_the_server_names_no_picture_the_place_of_the_offer_decides(int? icon, int offers, int place, int picture) =>
        Assert.Equal(picture, (Offer(0) with { Icon = icon }).GetPicture(pictures: 3, offers, place));

    [Theory]
    [InlineData(10, 10, 0, 0)]
    [InlineData(10, 20, 10, 20)]
    public void A_bonus_that_all_bundles_of_a_group_share_stands_over_the_group_alone(int one, int other, int onOne, int onOther)
    {
        var group = Assert.Single(ShopOfferGroup.Of([Offer(one), Offer(other)]));
        Assert.Equal([onOne, onOther], group.Offers.Select(group.BonusOf));
    }

    static ShopOfferVO Offer(int bonus) => new("offer", new("1 €", 100)) { FeatureMainType = ShopOfferVO.FEATURE_MAIN_TYPE_BUNDLE, Bonus = bonus };

    [Fact]
    public void Whoever_has_too_few_gems_is_led_to_the_shelf_and_who_has_enough_pays_once()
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
    public void The_shop_stands_alone_and_what_it_covered_comes_back()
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
    public void What_was_paid_for_is_brought_and_everything_else_is_said(PaymentErrorCode error, string answer)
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
    public void Without_a_store_the_shop_still_answers_what_it_has()
    {
        Start(tokens: 60, claimed: 60);
        var shop = Resolve<IShopDataProvider>();

        Assert.Equal(["fake_shop_one"], shop.GetPageIds());
        Assert.Equal("fake_shop_one", shop.GetInitialTab());
        Assert.Equal(6, shop.GetAllAvailableShopOffers().Count);
        Assert.Equal(shop.GetAllAvailableShopOffers().Select(offer => offer.OfferId), shop.GetAllProductIdentifiers());
        Assert.Equal("qrv_can_diamonds_500", shop.GetShopOfferByOfferId("qrv_can_diamonds_500")?.OfferId);
        Assert.Null(shop.GetShopOfferByOfferId("feast"));
        // None of them has a product in a store.
        Assert.Equal("qrv_handful_diamonds_30", shop.GetShopOfferByProductId(null)?.OfferId);
        Assert.Null(shop.GetShopOfferByProductId("feast"));
    }
}
