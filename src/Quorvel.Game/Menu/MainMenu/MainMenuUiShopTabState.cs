using System.Collections;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

sealed class MainMenuUiShopTabState : MainMenuTabState
{
    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.ShopTabPanel;
    protected override UiMessages.MainMenuTabType Tab => UiMessages.MainMenuTabType.Shop;

    protected override IEnumerator LoadTab() => uiService.PreloadUi(View);
}
