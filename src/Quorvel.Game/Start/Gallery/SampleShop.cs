using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Online;
using Quorvel.Shop;

namespace Quorvel.Gallery;

/// <summary>Simulates a server and its store, so that the shop has offers to show.</summary>
sealed class SampleShop(ServerShopModel shop, IGameDefinitionDataProvider definitions, IDateTimeProvider clock)
{
    static readonly (int Amount, int Cents)[] gems = [(30, 99), (200, 499), (500, 999), (2000, 2999), (5000, 5999), (11000, 9999)];

    public void Arrive()
    {
        var sale = new ShopOfferVO("ShopOffer_RpBundleSale_BlackFriday_1", Price(299))
        {
            FeatureMainType = ShopOfferVO.FEATURE_MAIN_TYPE_BUNDLE, GroupId = "ShopOffer_GroupId_BlackFridayOffer_1", ExpireAt = clock.UtcNow.AddDays(2),
            Bonus = 10, Rewards = [Goods("gold", 2000), Goods("elixir", 150)],
        };
        shop.UpdateShop(new()
        {
            [ShopOfferVO.FEATURE_MAIN_TYPE_BUNDLE] =
            [
                sale,
                sale with
                {
                    OfferId = "ShopOffer_RpBundleSale_BlackFriday_2", PaymentProduct = Price(699), Bonus = 25, RemainingPurchases = 3,
                    Rewards = [Goods("gold", 6000), Goods("elixir", 400), Goods("wood", 400), Goods(ResourceIds.Premium, 100)],
                },
                new("ShopOffer_Permanent_Bundle", Price(1999))
                {
                    FeatureMainType = ShopOfferVO.FEATURE_MAIN_TYPE_BUNDLE, IsAlwaysActive = true,
                    Rewards = [Goods("gold", 20000), Goods("elixir", 900), Goods("wood", 900), Goods("faction_1_core", 5), Goods(ResourceIds.Premium, 400)],
                },
            ],
            [ShopOfferVO.FEATURE_MAIN_TYPE_PREMIUM] = [.. gems.Select((pack, i) => new ShopOfferVO($"gems_{pack.Amount}", Price(pack.Cents))
            {
                PremiumAmount = pack.Amount, OriginalPremiumAmount = gems[0].Amount * pack.Cents / gems[0].Cents,
                Popular = i == 2, BestDeal = i == gems.Length - 1, Rewards = [Goods(ResourceIds.Premium, pack.Amount)],
            })],
            [ShopOfferVO.FEATURE_MAIN_TYPE_PACKAGE] =
            [
                new("ShopPackage_CoinPackage_1", Price(199)) { FeatureMainType = ShopOfferVO.FEATURE_MAIN_TYPE_PACKAGE, Rewards = [Goods("gold", 5000)] },
                new("ShopPackage_HomeGoodsPackage_1", Price(299))
                    { FeatureMainType = ShopOfferVO.FEATURE_MAIN_TYPE_PACKAGE, Rewards = [Goods("wood", 500), Goods("elixir", 50)] },
            ],
        }, newProductIds: [], oneTimeBonus: null);
    }

    static PaymentProduct Price(int cents) => new((cents / 100m).ToString("0.00 €", CultureInfo.InvariantCulture), cents);

    ResourceReward Goods(string id, long amount) => new(definitions.Get<ResourceDefinition>(id), amount, new RewardBaseData(id, null, null));
}
