using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Ui;

public static class ShopUiMessages
{
    /// <summary>Asks the player to confirm a payment.</summary>
    /// <param name="CloseAt">When the offer expires.</param>
    public sealed record ShowPremiumConfirmationMessage(
        PremiumFeature PremiumFeature, Action? PurchaseAction, Action? CancelAction, DateTime? CloseAt = null, Action? CloseAtAction = null)
        : IMessage;

    /// <summary>Offers to pay for what is missing.</summary>
    public sealed record ShowNotEnoughResourcesMessage(
        PremiumFeature PremiumFeature, IReadOnlyList<ResourceVO> MissingResources, Action? PurchaseCallback, Action? CancelCallback) : IMessage;

    public sealed record AskedForPremiumConfirmMessage(PremiumFeature? PremiumFeature, long ConfirmedAmount) : IMessage;
}
