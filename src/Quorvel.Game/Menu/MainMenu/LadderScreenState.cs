using System.Collections;
using Quorvel.GameStates;
using Quorvel.StateCharts;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>A ladder that covers the battle tab and replaces the tab bar.</summary>
abstract class LadderScreenState : MainMenuScreenState
{
    protected override IStateChartEvent WayBack => MainMenuStateEvents.SwitchToBattleTabStateEvent;

    protected override void StateLoadingFinished()
    {
        base.StateLoadingFinished();
        uiService.CloseUi(UiViews.Catalogue.MainMenuBottomBar);
    }

    protected override IEnumerator Unload()
    {
        uiService.CloseUi(View);
        uiService.OpenUi(UiViews.Catalogue.MainMenuBottomBar);
        yield break;
    }
}

sealed class MainMenuUiArenaLadderState : LadderScreenState
{
    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.ArenaLadder;
}

sealed class MainMenuUiSeasonPassState : LadderScreenState
{
    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.SeasonPassPanel;
}
