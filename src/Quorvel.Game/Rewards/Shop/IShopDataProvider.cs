namespace Quorvel.Shop;

/// <summary>What there is to buy.</summary>
public interface IShopDataProvider
{
    ShopOneTimeBonusVO? OneTimeBonus { get; }

    /// <returns>Nothing for a page that does not exist.</returns>
    IReadOnlyList<ShopOfferVO> GetAvailableShopOffersByPage(string page);
}
