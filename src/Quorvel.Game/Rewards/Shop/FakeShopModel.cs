using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Shop;

/// <summary>There is no store: these offers only show what the shop can show.</summary>
sealed class FakeShopModel(IGameDefinitionDataProvider definitions, IDateTimeProvider clock) : IShopDataProvider
{
    static readonly int[] gems = [30, 200, 500, 2000, 5000, 11000], cents = [99, 499, 999, 2999, 5999, 9999];

    public ShopOneTimeBonusVO? OneTimeBonus => null;

    public IReadOnlyList<ShopOfferVO> GetAvailableShopOffersByPage(string page) => page switch
    {
        ShopOfferVO.FEATURE_MAIN_TYPE_PREMIUM => [.. gems.Select((amount, i) => new ShopOfferVO($"gems_{amount}", Price(cents[i]))
        {
            Icon = i, PremiumAmount = amount, OriginalPremiumAmount = gems[0] * cents[i] / cents[0], Popular = i == 2, BestDeal = i == gems.Length - 1,
            Rewards = [Goods(ResourceIds.Premium, amount)],
        })],
        ShopOfferVO.FEATURE_MAIN_TYPE_BUNDLE =>
        [
            new("ShopOffer_RpBundleSale_BlackFriday_1", Price(299))
            {
                FeatureMainType = page, GroupId = "ShopOffer_GroupId_BlackFridayOffer_1", Bonus = 10, ExpireAt = clock.UtcNow.AddDays(2), Rewards = [Goods("gold", 2000), Goods("elixir", 150)],
            },
            new("ShopOffer_RpBundleSale_BlackFriday_2", Price(699))
            {
                FeatureMainType = page, GroupId = "ShopOffer_GroupId_BlackFridayOffer_1", Bonus = 25, ExpireAt = clock.UtcNow.AddDays(2), RemainingPurchases = 3,
                Rewards = [Goods("gold", 6000), Goods("elixir", 400), Goods("wood", 400), Goods(ResourceIds.Premium, 100)],
            },
        ],
        ShopOfferVO.FEATURE_MAIN_TYPE_PACKAGE => [new("ShopPackage_CoinPackage_1", Price(199)) { FeatureMainType = page, Rewards = [Goods("gold", 5000)] }],
        _ => [],
    };

    static PaymentProduct Price(int cents) => new((cents / 100m).ToString("0.00 €", System.Globalization.CultureInfo.InvariantCulture), cents);

    ResourceReward Goods(string id, long amount) => new(definitions.Get<ResourceDefinition>(id), amount, new RewardBaseData(id, null, null));
}
