using Quorvel.Core;

namespace Quorvel.Shop;

public enum PaymentErrorCode
{
    PaymentProductNotCachedError = 0,
    PaymentProductUnavailableError = 1,
    PaymentProductInvalidError = 2,
    PaymentPurchaseAlreadyInProgressError = 3,
    PaymentProviderItemNotOwnedError = 4,
    PaymentWalletCreateSessionError = 5,
    PaymentWalletReceiptValidationError = 6,
    PaymentWalletUpdateSessionError = 7,
    PaymentProductRequestError = 8,
    PaymentProviderItemAlreadyOwnedError = 9,
}

public interface IShopErrorHandler
{
    /// <param name="context">Where it happened.</param>
    /// <param name="sessionTrackingId">Under which a store remembers the purchase.</param>
    /// <param name="payload">What the store said.</param>
    void Handle(string context, PaymentErrorCode error, string sessionTrackingId, bool isWarning, string payload);

    void TrackError(PaymentErrorCode error, string sessionTrackingId, bool isWarning);
}

/// <summary>Turns what goes wrong in a store into what the player should hear.</summary>
sealed class ShopErrorHandler(IMessageHubService messageHub) : IShopErrorHandler
{
    const int ErrorCode = 400;

    public void Handle(string context, PaymentErrorCode error, string sessionTrackingId, bool isWarning, string payload)
    {
        CoreLogger.Error(LoggerGame.Game_Error, $"{context}: {error} | {payload}");
        if (error == PaymentErrorCode.PaymentProviderItemAlreadyOwnedError)
            messageHub.Publish(new ShopServiceMessages.ResolvePendingPurchasesRequest());
        else if (Enum.IsDefined(error))
            messageHub.Publish(new ShopServiceMessages.PurchaseErrorMessage(ErrorCode, "An error occured"));
    }

    /// <summary>Nobody counts the errors of a store that is not there.</summary>
    public void TrackError(PaymentErrorCode error, string sessionTrackingId, bool isWarning) { }
}
