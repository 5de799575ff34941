using Quorvel.Core;
using Quorvel.Records;
using Quorvel.Shop;

namespace Quorvel.Online;

/// <summary>What a server sells.</summary>
sealed class ServerShopModel : IShopDataProvider
{
    readonly NakamaGateway gateway;
    readonly IDateTimeProvider clock;
    Dictionary<string, List<ShopOfferVO>> pages = [];

    public ServerShopModel(NakamaGateway gateway, IDateTimeProvider clock)
    {
        (this.gateway, this.clock) = (gateway, clock);
        gateway.RegisterRpc(typeof(GetShopMessage), "shop_get_shop");
    }

    public ShopOneTimeBonusVO? OneTimeBonus { get; private set; }

    /// <summary>Those that the store has to know the prices of.</summary>
    public IReadOnlyList<string> ProductIds { get; private set; } = [];

    public IReadOnlyList<ShopOfferVO> GetAvailableShopOffersByPage(string page) => pages.GetValueOrDefault(page) ?? [];

    public ShopOfferVO? GetShopOfferByOfferId(string? offerId) => pages.Values.SelectMany(offers => offers).FirstOrDefault(offer => offer.OfferId == offerId);

    /// <summary>The answer comes as a record of its own.</summary>
    public void RequestShop() => gateway.SendMessage(new GetShopMessage { GetAt = clock.UtcNow });

    public void UpdateShop(Dictionary<string, List<ShopOfferVO>> newPages, List<string> productIds, ShopOneTimeBonusVO? oneTimeBonus) =>
        (pages, ProductIds, OneTimeBonus) = (newPages, productIds, oneTimeBonus);
}
