using Quorvel.StateCharts;

namespace Quorvel.GameStates;

/// <summary>Events that navigate the main menu, published as <see cref="GameStateMessages.ChangeStateMessage"/>. States ignore events they have no transition for.</summary>
public static class MainMenuStateEvents
{
    public static readonly IStateChartEvent
        SwitchToSettingsStateEvent = StateChartFactory.CreateEvent(nameof(SwitchToSettingsStateEvent)),

        /// <summary>Also closes the ladders, which cover the battle tab.</summary>
        SwitchToBattleTabStateEvent = StateChartFactory.CreateEvent(nameof(SwitchToBattleTabStateEvent)),
        SwitchToCastleTabStateEvent = StateChartFactory.CreateEvent(nameof(SwitchToCastleTabStateEvent)),
        SwitchToShopTabStateEvent = StateChartFactory.CreateEvent(nameof(SwitchToShopTabStateEvent)),
        SwitchToEventsTabStateEvent = StateChartFactory.CreateEvent(nameof(SwitchToEventsTabStateEvent)),
        SwitchToArenaLadderStateEvent = StateChartFactory.CreateEvent(nameof(SwitchToArenaLadderStateEvent)),
        SwitchToSeasonPass = StateChartFactory.CreateEvent(nameof(SwitchToSeasonPass));
}
