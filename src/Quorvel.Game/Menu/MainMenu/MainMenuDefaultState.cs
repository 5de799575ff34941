using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>The menu is open. What the player may want next is loaded in the background.</summary>
sealed class MainMenuDefaultState(
    IUiService ui,
    IAssetLoader assets,
    ICoroutineService coroutines,
    IBattleAssetsProvider battleAssets,
    IUiPopupQueueService popupQueue,
    MainMenuUiCastleTabLoadingConfig castleTab,
    MainMenuUiEventsTabLoadingConfig eventsTab) : AStateChartState
{
    /// <summary>In seconds, to keep the menu's first animations smooth.</summary>
    const float BackgroundLoadingDelay = 0.5f;

    Routine? backgroundLoading;

    protected override void OnEntry()
    {
        messageHubService.Publish(new GameStateMessages.MainMenuStateEnteredMessage());
        popupQueue.SetEnabled(true);
        backgroundLoading = coroutines.StartCoroutine(LoadInBackground());
    }

    IEnumerator LoadInBackground()
    {
        yield return Wait.Seconds(BackgroundLoadingDelay);

        // "Battle!" must respond immediately.
        yield return ui.PreloadUi(UiViews.Catalogue.BattleLoadingScreen);

        // While a question is being loaded, a second tap would ask it again.
        yield return ui.PreloadUi(UiViews.Catalogue.GenericDecisionPopup);

        // The castle is the heaviest tab, so the others come first.
        yield return ui.PreloadUi(UiViews.Catalogue.ShopTabPanel);
        yield return eventsTab.Load();
        yield return castleTab.Load();
        yield return ui.PreloadUi(UiViews.Catalogue.SeasonPassStartPopUp);
        foreach (string label in battleAssets.GetPreloadLabels())
            yield return assets.LoadAssetsByLabel<SceneObject>(label);
        AssetSystem.ClearWaste();
    }

    protected override void OnExit()
    {
        messageHubService.Publish(new GameStateMessages.MainMenuStateExitingMessage());
        popupQueue.SetEnabled(false);
        coroutines.StopCoroutine(backgroundLoading);
    }
}
