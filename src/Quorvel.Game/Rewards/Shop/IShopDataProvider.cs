namespace Quorvel.Shop;

/// <summary>What there is to buy. Offers stand on pages.</summary>
public interface IShopDataProvider
{
    ShopOneTimeBonusVO? OneTimeBonus { get; }

    /// <summary>The one-time bonus with which the player has bought already. Only a server knows of one.</summary>
    ShopOneTimeBonusVO? UsedOneTimeBonus { get => null; set { } }

    IReadOnlyDictionary<string, List<ShopOfferVO>> ShopOfferPages { get; }

    /// <summary>The products whose prices the store has to tell.</summary>
    IReadOnlyList<string> GetAllProductIdentifiers();

    bool HasAnyOffer() => GetAllAvailableShopOffers().Count > 0;
    bool HasAnyOfferForPage(string page) => GetAvailableShopOffersByPage(page).Count > 0;
    List<string> GetPageIds() => [.. ShopOfferPages.Keys];
    List<ShopOfferVO> GetAllAvailableShopOffers() => [.. ShopOfferPages.Values.SelectMany(offers => offers)];

    /// <returns>Nothing for a page that does not exist.</returns>
    IReadOnlyList<ShopOfferVO> GetAvailableShopOffersByPage(string page) => ShopOfferPages.GetValueOrDefault(page) ?? [];

    ShopOfferVO? GetShopOfferByOfferId(string? offerId) => GetAllAvailableShopOffers().Find(offer => offer.OfferId == offerId);
    ShopOfferVO? GetShopOfferByProductId(string? productId) => GetAllAvailableShopOffers().Find(offer => offer.ProductId == productId);
    bool IsProductValid(ShopOfferVO shopOffer) => true;

    /// <returns>The page that is seen first.</returns>
    string? GetInitialTab() => GetPageIds().FirstOrDefault();
}
