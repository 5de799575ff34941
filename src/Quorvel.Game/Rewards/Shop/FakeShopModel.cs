namespace Quorvel.Shop;

/// <summary>Stands in for a store's offers: one page of gem packs, with IDs but without prices.</summary>
sealed class FakeShopModel : IShopDataProvider
{
    const string OnlyPage = "fake_shop_one";

    static readonly string[] gems =
    [
        "qrv_handful_diamonds_30", "qrv_bowl_diamonds_200", "qrv_can_diamonds_500", "qrv_pot_diamonds_2000", "qrv_basket_diamonds_5000", "qrv_box_diamonds_11000",
    ];

    public ShopOneTimeBonusVO? OneTimeBonus => null;

    public IReadOnlyDictionary<string, List<ShopOfferVO>> ShopOfferPages =>
        new Dictionary<string, List<ShopOfferVO>> { [OnlyPage] = [.. gems.Select(id => new ShopOfferVO(id, new PaymentProduct("", 0)))] };

    public IReadOnlyList<string> GetAllProductIdentifiers() => gems;
    public bool HasAnyOfferForPage(string page) => true;
}
