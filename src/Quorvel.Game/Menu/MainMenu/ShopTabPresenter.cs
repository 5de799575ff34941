using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>Gives the player gems for free, after a confirmation.</summary>
sealed class ShopTabPresenter : UiPresenter
{
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IResourceService resources = null!;

    public void OpenConfirmationWindow(ShopItemView pack) => messageHub.Publish(new ConfirmationMessages.ShowConfirmationMessage(
        Loca.GetText(LocaKeys.Base.ShopPopup.BuyConfirmationWindow.BuyConfirmationTitle),
        Loca.GetText(LocaKeys.Base.ShopPopup.BuyConfirmationWindow.BuyConfirmationBody),
        ConfirmButtonText: Loca.GetText(LocaKeys.Base.Generic.Yes),
        CancelButtonText: Loca.GetText(LocaKeys.Base.Generic.No),
        ConfirmAction: () => HandleConfirmedBuy(pack),
        CancelAction: null));

    void HandleConfirmedBuy(ShopItemView pack) => resources.ModifyResource(
        ResourceIds.Premium, pack.Amount, source: ResourceUpdateSource.Cheat, origin: new FlyingResourceOrigin(pack.Transform.Position));
}

/// <summary>One of the packs of gems.</summary>
sealed class ShopItemView : Component
{
    [Authored] ShopTabPresenter shop = null!;
    [Authored] Text amountText = null!;
    [Authored] public long Amount { get; private set; }

    protected override void OnStart() => amountText.SetSimpleValue(Amount);

    [AuthoredAction] public void OnItemClicked() => shop.OpenConfirmationWindow(this);
}
