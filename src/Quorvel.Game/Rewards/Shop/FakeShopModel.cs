using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Shop;

/// <summary>There is no store. The shop has a page of gems that tells nothing but their names; the pages that it shows are there to be looked at.</summary>
sealed class FakeShopModel(IGameDefinitionDataProvider definitions, IDateTimeProvider clock) : IShopDataProvider
{
    const string OnlyPage = "fake_shop_one";

    static readonly (string Id, int Amount, int Cents)[] gems =
    [
        ("qrv_handful_diamonds_30", 30, 99), ("qrv_bowl_diamonds_200", 200, 499), ("qrv_can_diamonds_500", 500, 999),
        ("qrv_pot_diamonds_2000", 2000, 2999), ("qrv_basket_diamonds_5000", 5000, 5999), ("qrv_box_diamonds_11000", 11000, 9999),
    ];

    public ShopOneTimeBonusVO? OneTimeBonus => null;

    public IReadOnlyDictionary<string, List<ShopOfferVO>> ShopOfferPages =>
        new Dictionary<string, List<ShopOfferVO>> { [OnlyPage] = [.. gems.Select(pack => new ShopOfferVO(pack.Id, new PaymentProduct("", 0)))] };

    public IReadOnlyList<string> GetAllProductIdentifiers() => [.. ShopOfferPages[OnlyPage].Select(offer => offer.OfferId)];
    public bool HasAnyOfferForPage(string page) => true;

    public IReadOnlyList<ShopOfferVO> GetAvailableShopOffersByPage(string page) => page switch
    {
        ShopOfferVO.FEATURE_MAIN_TYPE_PREMIUM => [.. gems.Select((pack, i) => new ShopOfferVO(pack.Id, Price(pack.Cents))
        {
            Icon = i, PremiumAmount = pack.Amount, OriginalPremiumAmount = gems[0].Amount * pack.Cents / gems[0].Cents,
            Popular = i == 2, BestDeal = i == gems.Length - 1, Rewards = [Goods(ResourceIds.Premium, pack.Amount)],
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
        _ => ShopOfferPages.GetValueOrDefault(page) ?? [],
    };

    static PaymentProduct Price(int cents) => new((cents / 100m).ToString("0.00 €", System.Globalization.CultureInfo.InvariantCulture), cents);

    ResourceReward Goods(string id, long amount) => new(definitions.Get<ResourceDefinition>(id), amount, new RewardBaseData(id, null, null));
}
