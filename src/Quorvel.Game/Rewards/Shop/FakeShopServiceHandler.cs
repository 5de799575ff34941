using Quorvel.Core;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Shop;

/// <summary>Sells nothing, and says so.</summary>
sealed class FakeShopServiceHandler(IMessageHubService messageHub) : IShopServiceHandler
{
    /// <summary>The shelf in the menu: there the gems cost nothing.</summary>
    public void OpenShop() => messageHub.Publish(new UiMessages.SwitchMainMenuTabToggle(UiMessages.MainMenuTabType.Shop));

    public void Buy(ShopOfferVO shopOffer) => messageHub.Publish(new AlertMessages.Info(
        Loca.GetText(LocaKeys.Base.ShopPopup.ShopNotAvailableWindow.ShopNotAvailableTitle),
        Loca.GetText(LocaKeys.Base.ShopPopup.ShopNotAvailableWindow.ShopNotAvailableBody), ButtonAction: null, ButtonText: null));
}
