using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>Brings all that the first picture of the menu shows, so that the menu then appears in one piece.</summary>
sealed class MainMenuLoadingState : ALoadingStateChartState, IMailBoxHandler
{
    readonly IMailBoxService mailBox;
    readonly IAssetLoader assets;
    readonly MainMenuUiLoadingConfig ui;
    readonly MainMenuUiTabLoadingConfig tabs;
    readonly MainMenuUiBattleTabLoadingConfig battleTab;

    public MainMenuLoadingState(
        IMailBoxService mailBox,
        IAssetLoader assets,
        MainMenuUiLoadingConfig ui,
        MainMenuUiTabLoadingConfig tabs,
        MainMenuUiBattleTabLoadingConfig battleTab)
    {
        (this.mailBox, this.assets, this.ui, this.tabs, this.battleTab) = (mailBox, assets, ui, tabs, battleTab);
        mailBox.RegisterMailBoxHandler<MemoryReductionRequestedMail>(this);
    }

    public string MailBoxId => typeof(MainMenuLoadingState).FullName!;

    protected override IEnumerator Load()
    {
        // A battle had no time to make room: between two places nobody minds the pause.
        bool isMemoryLow = mailBox.CollectMails<MemoryReductionRequestedMail>(this).Count > 0;
        if (isMemoryLow)
            assets.UnloadAllUnusedAssets();
        yield return CoroutineHelper.RunInParallel(coroutineService, [ui.Load(), tabs.Load()]);

        // Its views ask for what the tabs share.
        yield return battleTab.Load();
        if (!isMemoryLow)
            yield break;

        AssetSystem.UnloadUnreferenced();
        GC.Collect();
        CoreLogger.Warning(LoggerGame.Game_Error, "Low mem warning: Reducing memory pressure after battle");
    }
}

/// <summary>All is loaded: whoever waits for the context may act from here on.</summary>
sealed class MainMenuInitState : AStateChartState;

/// <summary>The menu is up. While the player looks round, what he may want next is loaded.</summary>
sealed class MainMenuDefaultState(
    IUiService ui,
    IAssetLoader assets,
    ICoroutineService coroutines,
    IBattleAssetsProvider battleAssets,
    IUiPopupQueueService popupQueue,
    MainMenuUiCastleTabLoadingConfig castleTab,
    MainMenuUiEventsTabLoadingConfig eventsTab) : AStateChartState
{
    /// <summary>Seconds: first the menu has to move smoothly.</summary>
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
        yield return castleTab.Load();
        yield return eventsTab.Load();
        yield return ui.PreloadUi(UiViews.Catalogue.ShopTabPanel);
        foreach (string label in battleAssets.GetPreloadLabels())
            yield return assets.LoadAssetsByLabel<SceneObject>(label);
    }

    protected override void OnExit()
    {
        messageHubService.Publish(new GameStateMessages.MainMenuStateExitingMessage());
        popupQueue.SetEnabled(false);
        coroutines.StopCoroutine(backgroundLoading);
    }
}

/// <summary>The menu has made room for the settings.</summary>
sealed class MainMenuInBackgroundState : AStateChartState;
