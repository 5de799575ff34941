namespace Quorvel.StateCharts;

/// <summary>A hierarchical state chart, created by <see cref="StateChartFactory.Create"/>. It is single-threaded and only runs within its owner's calls.</summary>
/// <remarks>
/// Each trigger is processed in a fixed order: effects of transitions without a target; exit actions, innermost state first;
/// effects of transitions with a target; entry actions, outermost state first; do-activities. Completion transitions then run in
/// the same order until none is left. Every active state is offered the event, so that a state and one nested in it can both
/// react to it.
/// <para>
/// Exceptions from the owner's code propagate to the caller and leave the step incomplete. After one inside
/// <see cref="Trigger"/>, the chart rejects all further triggers.
/// </para>
/// </remarks>
public interface IStateChart
{
    /// <summary>The name of the class that declared the chart.</summary>
    string Name { get; }

    /// <summary>Raised before a state's entry actions run.</summary>
    event EventHandler<VertexId>? StateEntryEvent;

    /// <summary>Raised before a state's exit actions run.</summary>
    event EventHandler<VertexId>? StateExitEvent;

    /// <summary>Raised when the run reaches a top-level final vertex.</summary>
    event EventHandler? FinishEvent;

    /// <summary>Raised when the run is terminated, which skips exit actions and aborts do-activities.</summary>
    event EventHandler? TerminateEvent;

    /// <summary>Raised when a state is left, or the run ends, before the state's do-activity is complete.</summary>
    event Action<IStateChartDoActivity>? OnDoActivityAborted;

    /// <summary>Starts a run at the initial vertex. Does nothing while one is in progress.</summary>
    void Start();

    /// <summary>Processes an event. Null, and events that no active state handles, have no effect.</summary>
    /// <exception cref="InvalidOperationException">The chart was never started, or is in the middle of a step.</exception>
    void Trigger(IStateChartEvent? trigger);

    /// <summary>Formats a vertex for logs.</summary>
    string Describe(VertexId vertex);
}
