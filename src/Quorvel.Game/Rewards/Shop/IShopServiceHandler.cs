namespace Quorvel.Shop;

/// <summary>The store behind the shop.</summary>
public interface IShopServiceHandler
{
    void OpenShop();
    void Buy(ShopOfferVO shopOffer);
}
