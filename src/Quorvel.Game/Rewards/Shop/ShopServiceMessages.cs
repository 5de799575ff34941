using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Shop;

/// <summary>Messages between a store and the UI.</summary>
public static class ShopServiceMessages
{
    public sealed record ShowShop : IMessage;

    public sealed record ShopOffersUpdatedMessage : IMessage;

    public sealed record ShopOfferExpiredMessage(ShopOfferVO ShopOffer) : IMessage;

    /// <param name="ReceivedRewards">The offer's gems first, then all other rewards.</param>
    public sealed record OfferPurchased(ShopOfferVO ShopOffer, IReadOnlyList<IReward> ReceivedRewards) : IMessage;

    public sealed record PurchaseSuccessfulMessage(PaymentProduct PurchasedProduct) : IMessage;

    public sealed record PurchaseCancelledMessage(PaymentProduct PurchasedProduct) : IMessage;

    public sealed record PurchaseErrorMessage(int ErrorCode, string ErrorMessage) : IMessage;

    /// <summary>An earlier purchase has been delivered.</summary>
    public sealed record PendingPurchaseResolved : IMessage;

    /// <summary>Requests the delivery of purchases that the player has already paid for.</summary>
    public sealed record ResolvePendingPurchasesRequest : IMessage;
}
