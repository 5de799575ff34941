using Quorvel.StateCharts;

namespace Quorvel.GameStates;

/// <summary>
/// Leads through the main menu, published as <see cref="GameStateMessages.ChangeStateMessage"/>. Where an event leads nowhere it changes nothing.
/// </summary>
public static class MainMenuStateEvents
{
    public static readonly IStateChartEvent
        SwitchToSettingsStateEvent = StateChartFactory.CreateEvent(nameof(SwitchToSettingsStateEvent)),

        /// <summary>Also back from the ladders, which lie over the battle tab.</summary>
        SwitchToBattleTabStateEvent = StateChartFactory.CreateEvent(nameof(SwitchToBattleTabStateEvent)),
        SwitchToCastleTabStateEvent = StateChartFactory.CreateEvent(nameof(SwitchToCastleTabStateEvent)),
        SwitchToShopTabStateEvent = StateChartFactory.CreateEvent(nameof(SwitchToShopTabStateEvent)),
        SwitchToEventsTabStateEvent = StateChartFactory.CreateEvent(nameof(SwitchToEventsTabStateEvent)),
        SwitchToArenaLadderStateEvent = StateChartFactory.CreateEvent(nameof(SwitchToArenaLadderStateEvent)),
        SwitchToSeasonPass = StateChartFactory.CreateEvent(nameof(SwitchToSeasonPass));
}
