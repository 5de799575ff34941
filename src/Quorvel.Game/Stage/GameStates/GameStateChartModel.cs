using Quorvel.Application;
using Quorvel.StateCharts;

namespace Quorvel.GameStates;

/// <summary>The current and the requested context and state of the game.</summary>
public sealed class GameStateChartModel
{
    /// <summary>The context that was entered last.</summary>
    public GameContext ActiveGameContextState { get; internal set; }

    /// <summary>The context requested last. While another one is loading, the request is stored only here.</summary>
    public GameContext TargetContext { get; internal set; }

    /// <summary>Runs once, when the next context has finished loading.</summary>
    public Action? EnterContextAction { get; set; }

    /// <summary>The last event sent to the active context. While the context unloads, this is the event that ended it.</summary>
    public IStateChartEvent? CurrentState { get; internal set; }

    public IStateChartEvent? TargetState { get; internal set; }
    public float StateTransitionDelay { get; internal set; }

    /// <summary>The main scene and its services are being destroyed, so states need not unload step by step.</summary>
    public bool IsEnding { get; internal set; }
}
