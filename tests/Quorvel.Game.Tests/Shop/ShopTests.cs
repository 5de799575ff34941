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
    [InlineData(10, 10, 0, 0)]
    [InlineData(10, 20, 10, 20)]
    public void A_bonus_that_all_bundles_of_a_group_share_stands_over_the_group_alone(int one, int other, int onOne, int onOther)
    {
        var group = Assert.Single(ShopOfferGroup.Of([Offer(one), Offer(other)]));
        Assert.Equal([onOne, onOther], group.Offers.Select(group.BonusOf));
    }

    static ShopOfferVO Offer(int bonus) => new("offer", new("1 €", 100)) { FeatureMainType = ShopOfferVO.FeatureMainTypeBundle, Bonus = bonus };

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
}
