using System.Collections;
using Quorvel.GameStates;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>A tab of the main menu. The previous tab's view stays until this one has loaded, so the menu is never empty.</summary>
abstract class MainMenuTabState : UiStateChartState
{
    protected abstract AssetReferenceUiDefinition View { get; }
    protected abstract UiMessages.MainMenuTabType Tab { get; }

    protected abstract IEnumerator LoadTab();

    protected sealed override IEnumerator Load()
    {
        yield return LoadTab();

        // If everything was loaded already, the state chart is still in mid-transition, and the views opened next may want to start another one.
        yield return null;
    }

    protected override void StateLoadingFinished()
    {
        uiService.OpenUi(View);
        uiService.CloseAllUiOnLayerExcept(UiLayers.HudPanels, [View]);
        uiService.OpenUi(UiViews.Catalogue.FloatingTextPanel);
        uiService.CloseAllUiOnLayer(UiLayers.Loading);
        MessageHubService.Publish(new UiAppLoadingMessages.DestroyAppLoadingScreen());

        // The top bar and the map lead here without touching the tab, and the player may have selected a locked one during loading.
        MessageHubService.Publish(new UiMessages.SwitchMainMenuTabToggle(Tab));
    }

    protected override IEnumerator Unload()
    {
        ClosePanels();
        yield break;
    }

    /// <summary>The top bar leads to the shop from anywhere: panels opened over this tab would cover it.</summary>
    protected void ClosePanels() => uiService.CloseAllUiOnLayer(UiLayers.Panels);

    protected override void StateUnloadFinished() { }
}
