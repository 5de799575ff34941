using System.Collections;
using Quorvel.GameStates;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>One of the tabs. The view of the last one stays until this one is there: the player never sees a menu without a tab.</summary>
abstract class MainMenuTabState : UiStateChartState
{
    protected abstract AssetReferenceUiDefinition View { get; }

    protected abstract IEnumerator LoadTab();

    protected sealed override IEnumerator Load()
    {
        yield return LoadTab();

        // What opens may want to move the chart, which is in the middle of a step where all was there already.
        yield return null;
    }

    protected override void StateLoadingFinished()
    {
        uiService.OpenUi(View);
        uiService.CloseAllUiOnLayerExcept(UiLayers.HudPanels, [View]);
        uiService.OpenUi(UiViews.Catalogue.FloatingTextPanel);
        uiService.CloseAllUiOnLayer(UiLayers.Loading);
        MessageHubService.Publish(new UiAppLoadingMessages.DestroyAppLoadingScreen());
    }

    protected override IEnumerator Unload()
    {
        ClosePanels();
        yield break;
    }

    /// <summary>The purse leads into the shop from everywhere: what lies over this tab would cover that one.</summary>
    protected void ClosePanels() => uiService.CloseAllUiOnLayer(UiLayers.Panels);

    protected override void StateUnloadFinished() { }
}
