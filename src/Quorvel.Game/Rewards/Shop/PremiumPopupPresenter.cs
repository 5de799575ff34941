using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ticks;
using Quorvel.Ui;

namespace Quorvel.Shop;

/// <param name="CloseAt">When the offer expires and the popup closes.</param>
public sealed record PremiumPopupUiData(
    PremiumFeature PremiumFeature, Action? ConfirmPremiumSpendAction, Action? CancelAction, DateTime? CloseAt = null, Action? CloseAtAction = null)
    : IUiData<PremiumPopupUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.PremiumConfirmationPopup;
    public static PremiumPopupUiData Sample => new(new(null, null, () => 50, ""), null, null);
}

/// <summary>Asks before premium currency is spent, or sends players who have too little to the shop.</summary>
public sealed class PremiumPopupPresenter : UiPresenter<PremiumPopupUiData>
{
    [Authored] Text message = null!;
    [Authored] Text confirmLabel = null!;

    [Inject] readonly IDateTimeProvider clock = null!;
    [Inject] readonly ITickProvider ticks = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IShopServiceHandler shop = null!;

    bool isAnswered;

    long Price => Math.Abs(UiData.PremiumFeature.GetRequiredAmount());
    long Missing => Price - resources.GetResourceAmount(ResourceIds.Premium);

    protected override void OnSetInitialData()
    {
        isAnswered = false;
        ticks.Subscribe(Update, TriggerType.OncePerSecond);
        Update(0);
    }

    protected override void OnClosed()
    {
        ticks.Unsubscribe(Update, TriggerType.OncePerSecond);
        if (!isAnswered)
            UiData.CancelAction?.Invoke();
    }

    /// <summary>The price may fall while the popup is open, and gems may arrive.</summary>
    void Update(float _)
    {
        if (UiData.CloseAt <= clock.UtcNow)
        {
            UiData.CloseAtAction?.Invoke();
            Close();
            return;
        }
        bool isEnough = Missing <= 0;
        message.Content = isEnough
            ? Loca.GetText(LocaKeys.Base.ShopPopup.AskUseOfGems, [NumberLocalization.ToSimpleValue(Price)], Price)
            : Loca.GetText(LocaKeys.Base.NotEnoughPremiumPopup.Message, [NumberLocalization.ToSimpleValue(Missing)], Missing);
        confirmLabel.Content = Loca.GetText(isEnough ? LocaKeys.Base.ShopPopup.UseGems : LocaKeys.Base.NotEnoughPremiumPopup.ShopButton);
    }

    [AuthoredAction]
    public void Confirm()
    {
        if (Missing <= 0)
        {
            isAnswered = true;
            UiData.ConfirmPremiumSpendAction?.Invoke();
        }
        else shop.OpenShop(ShopEntryPoint.NotEnoughPremium, initialTab: null);
        Close();
    }
}
