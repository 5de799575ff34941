using Quorvel.StateCharts;

namespace Quorvel.Application;

/// <summary>The game's top-level contexts, each with its own scene.</summary>
public enum GameContext
{
    Battle = 0,
    MainMenu = 1,
    Intro = 2,
    FirstBattle = 3,
}

/// <summary>Events that change the game's state; publish them as <see cref="GameStateMessages.ChangeStateMessage"/>.</summary>
public static class GameStateEvents
{
    public static readonly IStateChartEvent
        EnterMainMenuState = StateChartFactory.CreateEvent(nameof(EnterMainMenuState)),
        EnterBattleModeState = StateChartFactory.CreateEvent(nameof(EnterBattleModeState)),
        EnterTutorialIntroState = StateChartFactory.CreateEvent(nameof(EnterTutorialIntroState)),
        EnterTutorialFirstBattleState = StateChartFactory.CreateEvent(nameof(EnterTutorialFirstBattleState)),
        SwitchToDefaultState = StateChartFactory.CreateEvent(nameof(SwitchToDefaultState)),
        UnloadContext = StateChartFactory.CreateEvent(nameof(UnloadContext)),
        SwitchToDelayedStateTransitionEvent = StateChartFactory.CreateEvent(nameof(SwitchToDelayedStateTransitionEvent)),
        CloseUI = StateChartFactory.CreateEvent(nameof(CloseUI));

    static readonly (IStateChartEvent Event, GameContext Context)[] stateEventToContextMapping =
    [
        (EnterMainMenuState, GameContext.MainMenu),
        (EnterBattleModeState, GameContext.Battle),
        (EnterTutorialIntroState, GameContext.Intro),
        (EnterTutorialFirstBattleState, GameContext.FirstBattle),
    ];

    public static IEnumerable<IStateChartEvent> GetEnterContextEvents() => stateEventToContextMapping.Select(entry => entry.Event);

    /// <summary>null for events that don't enter a context.</summary>
    public static GameContext? GetContextForEvent(IStateChartEvent stateEvent)
    {
        foreach (var (known, context) in stateEventToContextMapping)
        {
            if (known == stateEvent)
                return context;
        }
        return null;
    }
}
