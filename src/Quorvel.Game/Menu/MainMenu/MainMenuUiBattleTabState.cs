using System.Collections;
using Quorvel.GameStates;
using Quorvel.StateCharts;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>The home tab. The arena ladder and the season pass cover it and lead back to it.</summary>
sealed class MainMenuUiBattleTabState(MainMenuUiTabLoadingConfig tabs, MainMenuUiBattleTabLoadingConfig battleTab, MainMenuStateFactory states)
    : MainMenuTabState
{
    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.BattleTabPanel;
    protected override UiMessages.MainMenuTabType Tab => UiMessages.MainMenuTabType.Battle;

    public override void SetupStateChart(IStateChartEditor editor)
    {
        base.SetupStateChart(editor);
        AddScreen<MainMenuUiArenaLadderState>("ArenaLadderState", MainMenuStateEvents.SwitchToArenaLadderStateEvent);
        AddScreen<MainMenuUiSeasonPassState>("SeasonPassState", MainMenuStateEvents.SwitchToSeasonPass);

        void AddScreen<T>(string name, IStateChartEvent opening) where T : UiStateChartState
        {
            var place = editor.State(name);
            var screen = StateChartHelper.AddState(states.Create<T>(), place.Nest());
            place.Nest().Initial().Transition().Target(screen);
            InternalInState!.Event(opening).Target(place);
            screen.Event(MainMenuStateEvents.SwitchToBattleTabStateEvent).Target(InternalInState);
        }
    }

    protected override IEnumerator LoadTab()
    {
        yield return tabs.Load();
        yield return battleTab.Load();
    }
}
