using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Shop;

public sealed record SubstitutionPopupUiData(
    PremiumFeature PremiumFeature, IReadOnlyList<ResourceVO> MissingResources, Action? PurchaseCallback, Action? CancelCallback) : IUiData<SubstitutionPopupUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.SubstitutionPopup;

    public static SubstitutionPopupUiData Sample =>
        new(new(null, null, () => 12, ""), [new(new ResourceDefinition("gold"), 350), new(new ResourceDefinition("elixir"), 20)], null, null);
}

/// <summary>Offers to pay for missing resources with premium currency.</summary>
public sealed class SubstitutionPopupPresenter : UiPresenter<SubstitutionPopupUiData>
{
    [Authored] RowList costs = null!;
    [Authored] SkipButtonPresenter skipButton = null!;

    [Inject] readonly IMessageHubService messageHub = null!;

    bool isAnswered;

    protected override void OnLoaded()
    {
        // The next popup already asks for confirmation.
        skipButton.SetConfirmationPopupEnabled(false);
        (skipButton.OnSkipCallback, skipButton.OnCancelCallback, skipButton.OnNotEnoughPremiumCallback) = (Confirm, Close, Close);
    }

    protected override void OnSetInitialData()
    {
        isAnswered = false;
        skipButton.SetSkipCost(new(new ResourceDefinition(ResourceIds.Premium), UiData.PremiumFeature.GetRequiredAmount()), UiData.PremiumFeature);
        costs.Show<ResourceView, ResourceVO>(UiData.MissingResources, (view, cost) => view.SetResourceCost(cost, hasSufficient: true));
    }

    protected override void OnClosed()
    {
        if (!isAnswered)
            UiData.CancelCallback?.Invoke();
    }

    void Confirm()
    {
        isAnswered = true;
        messageHub.Publish(new ShopUiMessages.ShowPremiumConfirmationMessage(UiData.PremiumFeature, UiData.PurchaseCallback, UiData.CancelCallback));
        Close();
    }
}
