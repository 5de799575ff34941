using Quorvel.Core;
using Quorvel.Records;
using Quorvel.Shop;

namespace Quorvel.Online;

/// <summary>The offers of a server's shop.</summary>
sealed class ServerShopModel : IShopDataProvider
{
    readonly NakamaGateway gateway;
    readonly IDateTimeProvider clock;
    Dictionary<string, List<ShopOfferVO>> pages = [];
    List<string> productIds = [];

    public ServerShopModel(NakamaGateway gateway, IDateTimeProvider clock)
    {
        (this.gateway, this.clock) = (gateway, clock);
        gateway.RegisterRpc(typeof(GetShopMessage), "shop_get_shop");
    }

    public ShopOneTimeBonusVO? OneTimeBonus { get; private set; }

    public IReadOnlyDictionary<string, List<ShopOfferVO>> ShopOfferPages => pages;

    public IReadOnlyList<string> GetAllProductIdentifiers() => productIds;

    /// <summary>The answer arrives as a separate message.</summary>
    public void RequestShop() => gateway.SendMessage(new GetShopMessage { GetAt = clock.UtcNow });

    public void UpdateShop(Dictionary<string, List<ShopOfferVO>> newPages, List<string> newProductIds, ShopOneTimeBonusVO? oneTimeBonus) =>
        (pages, productIds, OneTimeBonus) = (newPages, newProductIds, oneTimeBonus);
}
