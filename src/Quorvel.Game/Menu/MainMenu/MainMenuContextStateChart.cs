using Quorvel.Application;
using Quorvel.GameStates;
using Quorvel.InputRestrictions;
using Quorvel.StateCharts;

namespace Quorvel.MainMenu;

/// <summary>The main menu's states: the tabs, the ladders that cover the battle tab, and the settings, which replace the menu.</summary>
sealed class MainMenuContextStateChart(MainMenuStateFactory states) : ContextStateChart
{
    /// <summary>Disables multi-touch: two fingers could open two screens at once.</summary>
    protected override void OnInitialize() => CustomTouchInput.SetMultiTouchEnabled(false);
    protected override void OnDispose() => CustomTouchInput.SetMultiTouchEnabled(true);

    protected override IStateChartTransitionEditor SetupStateChart(IStateChartEditor editor)
    {
        var loading = StateChartHelper.AddState(states.Create<MainMenuLoadingState>(), editor);
        var init = StateChartHelper.AddState(states.Create<MainMenuInitState>(), editor);
        var menu = StateChartHelper.AddState(states.Create<MainMenuDefaultState>(), editor);
        var background = StateChartHelper.AddState(states.Create<MainMenuInBackgroundState>(), editor);

        editor.Initial().Transition().Target(loading);
        loading.Transition().Target(init);
        menu.Event(MainMenuStateEvents.SwitchToSettingsStateEvent).Target(background);
        background.Event(GameStateEvents.SwitchToDefaultState).Target(menu);

        var ui = states.Create<MainMenuUiState>();
        AddOnly(ui, menu.Nest());
        AddTabs(ui.InternalInState!.Nest());
        AddOnly(states.Create<MainMenuUiSettingsState>(), background.Nest());
        return init.Transition().Target(menu);
    }

    static void AddOnly(UiStateChartState state, IStateChartEditor editor) =>
        editor.Initial().Transition().Target(StateChartHelper.AddState(state, editor));

    void AddTabs(IStateChartEditor editor)
    {
        (IStateChartStateEditor State, IStateChartEvent Event)[] tabs =
        [
            (StateChartHelper.AddState(states.Create<MainMenuUiBattleTabState>(), editor), MainMenuStateEvents.SwitchToBattleTabStateEvent),
            (StateChartHelper.AddState(states.Create<MainMenuUiCastleTabState>(), editor), MainMenuStateEvents.SwitchToCastleTabStateEvent),
            (StateChartHelper.AddState(states.Create<MainMenuUiShopTabState>(), editor), MainMenuStateEvents.SwitchToShopTabStateEvent),
            (StateChartHelper.AddState(states.Create<MainMenuUiEventTabState>(), editor), MainMenuStateEvents.SwitchToEventsTabStateEvent),
        ];
        editor.Initial().Transition().Target(tabs[0].State);
        foreach (var from in tabs)
            foreach (var to in tabs)
                if (from != to)
                    from.State.Event(to.Event).Target(to.State);
    }
}

/// <summary>Entered when everything is loaded: code that waits for the context continues from here.</summary>
sealed class MainMenuInitState : AStateChartState;

/// <summary>The menu is closed while the settings are open.</summary>
sealed class MainMenuInBackgroundState : AStateChartState;
