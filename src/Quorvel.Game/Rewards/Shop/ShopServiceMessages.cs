using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Shop;

/// <summary>What a store tells the screens, and they the store.</summary>
public static class ShopServiceMessages
{
    public sealed record ShowShop : IMessage;

    public sealed record ShopOffersUpdatedMessage : IMessage;

    public sealed record ShopOfferExpiredMessage(ShopOfferVO ShopOffer) : IMessage;

    /// <param name="ReceivedRewards">The offer's gems first, then what else came with them.</param>
    public sealed record OfferPurchased(ShopOfferVO ShopOffer, IReadOnlyList<IReward> ReceivedRewards) : IMessage;

    public sealed record PurchaseSuccessfulMessage(PaymentProduct PurchasedProduct) : IMessage;

    public sealed record PurchaseCancelledMessage(PaymentProduct PurchasedProduct) : IMessage;

    public sealed record PurchaseErrorMessage(int ErrorCode, string ErrorMessage) : IMessage;

    /// <summary>Something that was paid for earlier has arrived.</summary>
    public sealed record PendingPurchaseResolved : IMessage;

    /// <summary>The player has paid already: bring what he waits for.</summary>
    public sealed record ResolvePendingPurchasesRequest : IMessage;
}
