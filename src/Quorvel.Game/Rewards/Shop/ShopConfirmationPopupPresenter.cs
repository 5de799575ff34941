using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Shop;

public sealed record ShopConfirmationPopupUiData(ShopOfferVO ShopOffer) : IUiData<ShopConfirmationPopupUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.ShopConfirmationPopup;

    public static ShopConfirmationPopupUiData Sample => new(new ShopOfferVO("ShopPackage_CoinPackage_1", new("1.99 €", 199))
    {
        FeatureMainType = ShopOfferVO.FEATURE_MAIN_TYPE_PACKAGE,
        Rewards = [new ResourceReward(new ResourceDefinition("gold"), 5000, new RewardBaseData("gold", null, null))],
    });
}

/// <summary>Shows the full contents of an offer before the purchase.</summary>
public sealed class ShopConfirmationPopupPresenter : UiPresenter<ShopConfirmationPopupUiData>
{
    [Authored] Text offerNameText = null!;
    [Authored] Text priceText = null!;
    [Authored] RowList rewards = null!;

    [Inject] readonly IShopServiceHandler shop = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnOpening()
    {
        messageHub.Subscribe<ShopServiceMessages.ShopOfferExpiredMessage>(message => CloseIfShown(message.ShopOffer), this);
        messageHub.Subscribe<ShopServiceMessages.OfferPurchased>(message => CloseIfShown(message.ShopOffer), this);
    }

    protected override void OnClosed() => messageHub.UnsubscribeAll(this);

    void CloseIfShown(ShopOfferVO gone)
    {
        if (gone.ProductId == UiData.ShopOffer.ProductId)
            Close();
    }

    protected override void OnSetInitialData()
    {
        offerNameText.Content = UiData.ShopOffer.Name;
        priceText.Content = UiData.ShopOffer.PaymentProduct.LocalizedPrice;
        rewards.Show<CollectableView, IReward>(UiData.ShopOffer.Rewards, (view, reward) => view.ShowReward(reward));
    }

    [AuthoredAction]
    public void Buy()
    {
        shop.Buy(UiData.ShopOffer);
        Close();
    }
}
