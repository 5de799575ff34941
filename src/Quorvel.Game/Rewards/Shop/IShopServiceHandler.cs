namespace Quorvel.Shop;

/// <summary>What led the player into the shop.</summary>
public enum ShopEntryPoint
{
    Unknown = 0,
    DefaultShopButton = 1,
    NotEnoughPremium = 2,
    BundleSaleButton = 3,
    CrmCallToAction = 4,
}

/// <summary>Where an offer is sold besides the shop's pages.</summary>
public enum ShopType
{
    NONE = 0,
    SEASON_PASS = 1,
}

/// <summary>The store behind the shop.</summary>
public interface IShopServiceHandler
{
    /// <summary>Prices are still on their way: the shop waits for the message that they are there.</summary>
    bool IsRequestingProducts { get; }

    void InitializeShop();
    void UpdateShop(IReadOnlyDictionary<string, List<ShopOfferVO>> pages, IReadOnlyList<string> allProductIds, ShopOneTimeBonusVO? oneTimeBonus);

    /// <param name="initialTab">The page to begin with; none for the usual one.</param>
    void OpenShop(ShopEntryPoint shopEntryPoint, string? initialTab);
    void CloseShop();

    /// <summary>Brings what was paid for and never arrived.</summary>
    void ResolvePendingPurchases();
    void Buy(ShopOfferVO shopOffer);
    void PurchaseShopOfferDirectly(string shopOfferId, ShopType shopType);
}
