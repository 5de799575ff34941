namespace Quorvel.Shop;

/// <summary>The way in which the player opened the shop.</summary>
public enum ShopEntryPoint
{
    Unknown = 0,
    DefaultShopButton = 1,
    NotEnoughPremium = 2,
    BundleSaleButton = 3,
    CrmCallToAction = 4,
}

/// <summary>A place outside the shop where an offer is sold.</summary>
public enum ShopType
{
    NONE = 0,
    SEASON_PASS = 1,
}

/// <summary>Connects the shop with a store.</summary>
public interface IShopServiceHandler
{
    /// <summary>Whether prices are still being requested; the shop then waits for <see cref="ShopServiceMessages.ShopOffersUpdatedMessage"/>.</summary>
    bool IsRequestingProducts { get; }

    void InitializeShop();
    void UpdateShop(IReadOnlyDictionary<string, List<ShopOfferVO>> pages, IReadOnlyList<string> allProductIds, ShopOneTimeBonusVO? oneTimeBonus);

    /// <param name="initialTab">The page to open; null for the default.</param>
    void OpenShop(ShopEntryPoint shopEntryPoint, string? initialTab);
    void CloseShop();

    /// <summary>Delivers purchases that were paid for but never received.</summary>
    void ResolvePendingPurchases();
    void Buy(ShopOfferVO shopOffer);
    void PurchaseShopOfferDirectly(string shopOfferId, ShopType shopType);
}
