using System.Collections;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

sealed class MainMenuUiShopTabState : MainMenuTabState
{
    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.ShopTabPanel;

    protected override IEnumerator LoadTab() => uiService.PreloadUi(View);

    protected override void StateLoadingFinished()
    {
        base.StateLoadingFinished();

        // The top bar leads here without touching the tab.
        MessageHubService.Publish(new UiMessages.SwitchMainMenuTabToggle(UiMessages.MainMenuTabType.Shop));
    }
}
