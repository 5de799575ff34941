using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;

namespace Quorvel.MainMenu;

/// <summary>Brings all that the first picture of the menu shows, so that the menu then appears in one piece.</summary>
sealed class MainMenuLoadingState : ALoadingStateChartState, IMailBoxHandler
{
    readonly IMailBoxService mailBox;
    readonly IAssetLoader assets;
    readonly MainMenuLoadingConfig menu;
    readonly MainMenuUiLoadingConfig ui;
    readonly MainMenuUiTabLoadingConfig tabs;
    readonly MainMenuUiBattleTabLoadingConfig battleTab;

    public MainMenuLoadingState(
        IMailBoxService mailBox,
        IAssetLoader assets,
        MainMenuLoadingConfig menu,
        MainMenuUiLoadingConfig ui,
        MainMenuUiTabLoadingConfig tabs,
        MainMenuUiBattleTabLoadingConfig battleTab)
    {
        (this.mailBox, this.assets, this.menu, this.ui, this.tabs, this.battleTab) = (mailBox, assets, menu, ui, tabs, battleTab);
        mailBox.RegisterMailBoxHandler<MemoryReductionRequestedMail>(this);
    }

    public string MailBoxId => typeof(MainMenuLoadingState).FullName!;

    protected override IEnumerator Load()
    {
        // A battle had no time to make room: between two places nobody minds the pause.
        bool isMemoryLow = mailBox.CollectMails<MemoryReductionRequestedMail>(this).Count > 0;
        if (isMemoryLow)
            assets.UnloadAllUnusedAssets();
        yield return CoroutineHelper.RunInParallel(coroutineService, [.. menu.GetMainLoadRoutines(), .. ui.GetMainLoadRoutines(), .. tabs.GetMainLoadRoutines()]);

        // Its views ask for what the tabs share.
        yield return battleTab.Load();
        if (!isMemoryLow)
            yield break;

        AssetSystem.UnloadUnreferenced();
        GC.Collect();
        CoreLogger.Warning(LoggerGame.Game_Error, "Low mem warning: Reducing memory pressure after battle");
    }
}
