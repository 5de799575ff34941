namespace Quorvel.StateCharts;

/// <summary>
/// A hierarchical state chart, made by <see cref="StateChartFactory.Create"/>. It runs on one thread and does everything
/// within the calls of its owner.
/// </summary>
/// <remarks>
/// One trigger runs to its end in a fixed order: effects of the transitions without a target; exits, innermost state first;
/// effects of the transitions with a target; entries, outermost state first; do-activities. Then whatever is complete moves
/// on in the same way, until nothing does. Every active state is asked, so that a state and one that it contains can both
/// react to one event.
/// <para>
/// An exception from the owner's code reaches the caller and leaves the step half done. After one inside
/// <see cref="Trigger"/> the chart refuses every later trigger.
/// </para>
/// </remarks>
public interface IStateChart
{
    /// <summary>The class that declared the chart.</summary>
    string Name { get; }

    /// <summary>A state is being entered; its entry actions follow.</summary>
    event EventHandler<VertexId>? StateEntryEvent;

    /// <summary>A state is being left; its exit actions follow.</summary>
    event EventHandler<VertexId>? StateExitEvent;

    /// <summary>The run has reached a final vertex of the top level.</summary>
    event EventHandler? FinishEvent;

    /// <summary>The run was broken off. No state has been left; work under way was cut short.</summary>
    event EventHandler? TerminateEvent;

    /// <summary>A state was left before its do-activity was complete.</summary>
    event Action<IStateChartDoActivity>? OnDoActivityAborted;

    /// <summary>Begins a run at the initial vertex. Does nothing while a run is under way.</summary>
    void Start();

    /// <summary>Lets the chart react to an event. None, or one that nobody waits for, changes nothing.</summary>
    /// <exception cref="InvalidOperationException">The chart was never started, or is in the middle of a step.</exception>
    void Trigger(IStateChartEvent? trigger);

    /// <summary>A vertex in words, for logs.</summary>
    string Describe(VertexId vertex);
}
