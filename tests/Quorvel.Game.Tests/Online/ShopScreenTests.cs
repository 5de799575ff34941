using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;
using Quorvel.Shop;
using Quorvel.Ui;

namespace Quorvel.Tests.Online;

/// <summary>Tests the shop's screen with offers from a server.</summary>
public sealed class ShopScreenTests : OnlineGame
{
    const string Bundle = ShopOfferVO.FEATURE_MAIN_TYPE_BUNDLE, Gems = ShopOfferVO.FEATURE_MAIN_TYPE_PREMIUM, Package = ShopOfferVO.FEATURE_MAIN_TYPE_PACKAGE;

    static ShopOfferDto Offer(string id, string type, long amount = 1) => new()
    {
        OfferId = id, FeatureMainType = type, Rewards = [DataMapper.Pack(new ResourceRewardDto { Resource = type == Gems ? ResourceIds.Premium : "gold", Amount = amount })],
    };

    void Sell(params ShopOfferDto[] offers) => Take(new ShopDto
    {
        Pages = [.. offers.GroupBy(offer => offer.FeatureMainType, (type, page) => new ShopPageDto { Id = type, Offers = [.. page] })],
    });

    void Open()
    {
        Resolve<IUiService>().OpenUi(UiViews.Catalogue.ShopPopup);
        Game.RunUntil(() => Input.Script.Find("ShopPopup") != null, 10);
        Game.Step(1);
    }

    void Tap(string path)
    {
        Input.Script.Tap(path);
        Game.Step(1);
    }

    static string? TextOf(string path) => Input.Script.Find("ShopPopup/Pages/" + path)?.Get<Text>()!.Content;

    /// <summary>The name of the page that is visible in the window.</summary>
    static string PageInSight()
    {
        float middle = Input.Script.Find("ShopPopup/Window")!.Transform.Position.X;
        List<ShopPageView> pages = [];
        Input.Script.Find("ShopPopup/Pages")!.FindAll(pages);
        return pages.MinBy(page => MathF.Abs(page.Transform.Position.X - middle))!.Name;
    }

    [Fact]
    public void Shop_opens_on_the_servers_first_page_and_later_on_the_last_visited_one()
    {
        var permanent = Offer("house", Bundle);
        permanent.AlwaysActive = true;
        var gems = Offer("gems", Gems);
        Sell(gems, Offer("sale", Bundle), permanent, Offer("bag", Package));
        Open();
        Assert.Equal("Gems", PageInSight());

        var finger = Input.Script.PointOf("ShopPopup/Pages/Gems/Offer");
        Input.Script.Drag(finger, finger - new Vector2(250, 0));
        Game.Step(1);
        Assert.Equal("Baskets", PageInSight());

        Tap("ShopPopup/Tabs/Bags");
        Tap("ShopPopup/Close");
        Open();
        Assert.Equal("Bags", PageInSight());

        Sell(gems, permanent);
        Game.Step(0.5f);
        Assert.Equal(("Gems", null), (PageInSight(), Input.Script.Find("ShopPopup/Tabs/Bags")));
        Sell();
        Assert.NotNull(Input.Script.Find("ShopPopup/Closed"));
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void Offers_show_their_own_end_their_original_amount_of_gems_and_no_bonus_of_zero()
    {
        var now = Resolve<IDateTimeProvider>().UtcNow;
        var (soon, later, raised, plain) = (Offer("soon", Bundle), Offer("later", Bundle), Offer("raised", Gems, 150), Offer("plain", Gems, 100));
        (soon.ExpiresAt, later.ExpiresAt) = (now.AddDays(2.5), now.AddDays(5.5));
        raised.OriginalPremiumAmount = plain.OriginalPremiumAmount = 100;
        Sell(later, soon, raised, plain);
        Open();

        Assert.Equal(("2d", "5d", "5d left", ""), (
            TextOf("Sale/Offer/Time/Text"), TextOf("Sale/Offer[1]/Time/Text"), TextOf("Sale/Head/Time/Text"), TextOf("Sale/Head/Badge")));
        Assert.Equal(("100", "150", "100", null), (
            TextOf("Gems/Offer/Original"), TextOf("Gems/Offer/Name"), TextOf("Gems/Offer[1]/Name"), TextOf("Gems/Offer[1]/Original")));
    }
}
