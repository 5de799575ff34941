using Quorvel.Core;
using Quorvel.StateCharts;

namespace Quorvel.Application;

public static class GameStateMessages
{
    /// <summary>
    /// Changes the game's state. The four events that enter a context leave the current one first. Don't publish it from the actions of states
    /// outside the contexts' own charts: the game's chart is in the middle of a transition then.
    /// </summary>
    /// <param name="TransitionDelay">Seconds. Only stored in the state chart's model, not applied.</param>
    public sealed record ChangeStateMessage(IStateChartEvent StateEvent, bool WithDelayedTransition = false, float TransitionDelay = 0)
        : IMessage;

    /// <summary>Start-up has finished.</summary>
    public sealed record MainGameStateEnteredMessage : IMessage;

    public sealed record MainMenuStateEnteredMessage : IMessage;

    public sealed record MainMenuStateExitingMessage : IMessage;

    /// <summary>The battle is fully loaded, so its simulation can be set up.</summary>
    public sealed record BattleStateEnteredMessage : IMessage;

    public sealed record BattleStateExitingMessage : IMessage;
}
