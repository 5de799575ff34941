namespace Quorvel.Shop;

/// <summary>The offers of the shop, by page.</summary>
public interface IShopDataProvider
{
    ShopOneTimeBonusVO? OneTimeBonus { get; }

    /// <summary>The one-time bonus that the player has already used. Only set by a server.</summary>
    ShopOneTimeBonusVO? UsedOneTimeBonus { get => null; set { } }

    IReadOnlyDictionary<string, List<ShopOfferVO>> ShopOfferPages { get; }

    /// <summary>The products whose prices must be requested from the store.</summary>
    IReadOnlyList<string> GetAllProductIdentifiers();

    bool HasAnyOffer() => GetAllAvailableShopOffers().Count > 0;
    bool HasAnyOfferForPage(string page) => GetAvailableShopOffersByPage(page).Count > 0;
    List<string> GetPageIds() => [.. ShopOfferPages.Keys];
    List<ShopOfferVO> GetAllAvailableShopOffers() => [.. ShopOfferPages.Values.SelectMany(offers => offers)];

    /// <returns>Empty for an unknown page.</returns>
    IReadOnlyList<ShopOfferVO> GetAvailableShopOffersByPage(string page) => ShopOfferPages.GetValueOrDefault(page) ?? [];

    ShopOfferVO? GetShopOfferByOfferId(string? offerId) => GetAllAvailableShopOffers().Find(offer => offer.OfferId == offerId);
    ShopOfferVO? GetShopOfferByProductId(string? productId) => GetAllAvailableShopOffers().Find(offer => offer.ProductId == productId);
    bool IsProductValid(ShopOfferVO shopOffer) => true;

    /// <returns>The page to show first.</returns>
    string? GetInitialTab() => GetPageIds().FirstOrDefault();
}
