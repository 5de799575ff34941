using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;

namespace Quorvel.MainMenu;

/// <summary>Loads everything that the menu shows at first, so that it appears complete.</summary>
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
        // Memory that ran low during the battle is freed here, where a pause doesn't matter.
        bool isMemoryLow = mailBox.CollectMails<MemoryReductionRequestedMail>(this).Count > 0;
        if (isMemoryLow)
            assets.UnloadAllUnusedAssets();
        yield return CoroutineHelper.RunInParallel(coroutineService, [.. menu.GetMainLoadRoutines(), .. ui.GetMainLoadRoutines(), .. tabs.GetMainLoadRoutines()]);

        // Its views need the icons that the tabs share.
        yield return battleTab.Load();
        if (!isMemoryLow)
            yield break;

        AssetSystem.UnloadUnreferenced();
        GC.Collect();
        CoreLogger.Warning(LoggerGame.Game_Error, "Low mem warning: Reducing memory pressure after battle");
    }
}
