using System.Collections;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.GameStates;
using Quorvel.Ladders;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>What stands around the tabs: purse, tab bar, background.</summary>
sealed class MainMenuUiState(MainMenuLoadingConfig menu, MainMenuUiLoadingConfig ui, IPveLadderDataProvider pveLadder, IPlayersDataProvider players)
    : UiStateChartState
{
    bool wasShown;

    protected override IEnumerator Load()
    {
        yield return ui.Load();

        // Where all is there already the chart is still in the middle of its step, and the tab bar wants to move it.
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

        // Who comes back from the campaign goes on there; who comes back from the settings does not.
        if (!pveLadder.IsPvpUnlocked() || !wasShown && players.GetOwnPlayer().LastMatchType == BattleType.Pve)
            uiService.OpenUi(UiViews.Catalogue.PveMap);
        wasShown = true;
    }

    protected override IEnumerator Unload()
    {
        MessageHubService.UnsubscribeAll(this);

        // The background stays, for whatever takes the menu's place.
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
