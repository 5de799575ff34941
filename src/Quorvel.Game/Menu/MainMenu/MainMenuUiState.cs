using System.Collections;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.GameStates;
using Quorvel.Ladders;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>The UI around the tabs: top bar, tab bar, background.</summary>
sealed class MainMenuUiState(MainMenuLoadingConfig menu, MainMenuUiLoadingConfig ui, IPveLadderDataProvider pveLadder, IPlayersDataProvider players)
    : UiStateChartState
{
    bool wasShown;

    protected override IEnumerator Load()
    {
        yield return ui.Load();

        // If everything was loaded already, the state chart is still in mid-transition, and the tab bar wants to start another one.
        yield return null;
    }

    protected override void StateLoadingFinished()
    {
        MessageHubService.Subscribe<ApplicationMessages.MemoryReductionRequestedMessage>(
            _ => CoroutineService.StartCoroutine(menu.KeepWhileOthersAreUnloaded()), this);
        uiService.OpenUi(UiViews.Catalogue.TopBar);
        uiService.OpenUi(UiViews.Catalogue.FlyingResourcesContainer);
        uiService.OpenUi(UiViews.Catalogue.TabBackgroundPanel);
        uiService.OpenUi(UiViews.Catalogue.MainMenuBottomBar);
        uiService.OpenUi(UiViews.Catalogue.QuestToaster);

        // Players continue on the map after a campaign battle, but not after closing the settings.
        if (!pveLadder.IsPvpUnlocked() || !wasShown && players.GetOwnPlayer().LastMatchType == BattleType.Pve)
            uiService.OpenUi(UiViews.Catalogue.PveMap);
        wasShown = true;
    }

    protected override IEnumerator Unload()
    {
        MessageHubService.UnsubscribeAll(this);

        // The background stays open for the screen that replaces the menu.
        uiService.CloseAllUiOnLayer(UiLayers.HudPanels);
        uiService.CloseUi(UiViews.Catalogue.PveMap);
        uiService.CloseUi(UiViews.Catalogue.MainMenuBottomBar);
        uiService.CloseUi(UiViews.Catalogue.TopBar);
        uiService.CloseUi(UiViews.Catalogue.QuestToaster);
        uiService.CloseUi(UiViews.Catalogue.FlyingResourcesContainer);
        yield break;
    }

    protected override void StateUnloadFinished() { }
}
