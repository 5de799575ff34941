using Quorvel.Core;
using Quorvel.StateCharts;

namespace Quorvel.Application;

public static class GameStateMessages
{
    /// <summary>
    /// Moves the game: one of the four events that enter a context leaves the present one and goes there. Never publish it from an action
    /// of a state outside the contexts' own charts: the game's chart would be in the middle of a step.
    /// </summary>
    /// <param name="TransitionDelay">Seconds; only noted, for whoever takes the delayed transition.</param>
    public sealed record ChangeStateMessage(IStateChartEvent StateEvent, bool WithDelayedTransition = false, float TransitionDelay = 0)
        : IMessage;

    /// <summary>The start is over.</summary>
    public sealed record MainGameStateEnteredMessage : IMessage;

    public sealed record MainMenuStateEnteredMessage : IMessage;

    public sealed record MainMenuStateExitingMessage : IMessage;

    /// <summary>All of the battle is loaded: its simulation may be set up.</summary>
    public sealed record BattleStateEnteredMessage : IMessage;

    public sealed record BattleStateExitingMessage : IMessage;
}
