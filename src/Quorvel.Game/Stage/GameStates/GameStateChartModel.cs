using Quorvel.Application;
using Quorvel.StateCharts;

namespace Quorvel.GameStates;

/// <summary>Where the game is, and where it is going.</summary>
public sealed class GameStateChartModel
{
    /// <summary>The context that was entered last.</summary>
    public GameContext ActiveGameContextState { get; internal set; }

    /// <summary>Where the game was told to go last. While a context loads, nobody else remembers it.</summary>
    public GameContext TargetContext { get; internal set; }

    /// <summary>Runs once, when the next context has finished loading.</summary>
    public Action? EnterContextAction { get; set; }

    /// <summary>What the active context heard last; while it unloads, this is the way out.</summary>
    public IStateChartEvent? CurrentState { get; internal set; }

    public IStateChartEvent? TargetState { get; internal set; }
    public float StateTransitionDelay { get; internal set; }

    /// <summary>The main scene and its services are going: there is nothing left to unload step by step.</summary>
    public bool IsEnding { get; internal set; }
}
