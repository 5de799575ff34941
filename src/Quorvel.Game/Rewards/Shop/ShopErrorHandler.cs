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
    /// <param name="context">The operation that failed.</param>
    /// <param name="sessionTrackingId">The store's ID for the purchase.</param>
    /// <param name="payload">The store's error message.</param>
    void Handle(string context, PaymentErrorCode error, string sessionTrackingId, bool isWarning, string payload);

    void TrackError(PaymentErrorCode error, string sessionTrackingId, bool isWarning);
}

/// <summary>Translates store errors into messages for the player.</summary>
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

    /// <summary>No-op: there is no analytics service.</summary>
    public void TrackError(PaymentErrorCode error, string sessionTrackingId, bool isWarning) { }
}
