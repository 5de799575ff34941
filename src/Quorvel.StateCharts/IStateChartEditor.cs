using System.Runtime.CompilerServices;

namespace Quorvel.StateCharts;

/// <summary>Declares the vertices of a chart, or those inside one state.</summary>
public interface IStateChartEditor
{
    /// <summary>The chart that is being declared, for actions that need it later.</summary>
    IStateChart StateChart { get; }

    /// <summary>Adds a state.</summary>
    IStateChartStateEditor State(string? name = null);

    /// <summary>Adds the vertex where the chart, or the enclosing state, starts. Waits until the guards of one of its transitions hold.</summary>
    IStateChartVertexEditor Initial(string? name = null);

    /// <summary>Adds a vertex that completes the enclosing state or, at the top level, ends the run.</summary>
    IStateChartVertexEditor Final(string? name = null);

    /// <summary>Adds a branch: the first transition whose guards hold is taken, and there must be one.</summary>
    IStateChartVertexEditor Choice(string name);

    /// <summary>Adds a vertex that merges transitions and branches again. Otherwise like a choice.</summary>
    IStateChartVertexEditor Junction(string name);

    /// <summary>Adds a vertex that resumes the enclosing state in its last active inner state. Its own transition is used as long as there is none.</summary>
    IStateChartVertexEditor ShallowHistory(string? name = null);

    /// <summary>Like <see cref="ShallowHistory"/>, but also resumes the states nested inside that inner state.</summary>
    IStateChartVertexEditor DeepHistory(string? name = null);

    /// <summary>Adds a vertex that takes all of its transitions at once. Their targets are then active in parallel.</summary>
    IStateChartVertexEditor Fork(string name);

    /// <summary>Adds a vertex that is entered once all states with a transition to it have taken that transition.</summary>
    IStateChartVertexEditor Join(string name);

    /// <summary>Adds a vertex that terminates the run without any exit actions.</summary>
    IStateChartVertexEditor Terminate(string? name = null);
}

/// <summary>Declares the transitions of a vertex.</summary>
public interface IStateChartVertexEditor
{
    /// <summary>Adds a transition that is taken when the vertex is complete. Transitions are tried in the order of their declaration.</summary>
    IStateChartTransitionEditor Transition();
}

/// <summary>Declares a state.</summary>
/// <remarks>
/// A composite state is complete when it reaches one of its final vertices; a simple state when its do-activity is complete, or
/// immediately without one.
/// </remarks>
public interface IStateChartStateEditor : IStateChartVertexEditor
{
    /// <summary>Adds a transition that is taken on an event.</summary>
    IStateChartTransitionEditor Event(IStateChartEvent trigger);

    /// <summary>Adds an action that runs when the state is entered.</summary>
    void Entry(StateChartAction action);

    /// <summary>
    /// Adds a do-activity, which starts after the entry actions. Several do-activities share one handle, and each has to complete
    /// it. Composite states never start theirs.
    /// </summary>
    void Do(StateChartDoActivityDelegate action);

    /// <summary>Adds an action that runs when the state is left.</summary>
    void Exit(StateChartAction action);

    /// <summary>Returns the editor for this state's inner vertices, the same one on every call.</summary>
    /// <param name="nestingName">The origin of the inner vertices in logs; by default the calling file.</param>
    IStateChartEditor Nest([CallerFilePath] string nestingName = "");
}

/// <summary>Declares a transition. Without a target, it runs its effects and changes no state.</summary>
public interface IStateChartTransitionEditor
{
    /// <summary>Adds a guard; all of them must hold.</summary>
    IStateChartTransitionEditor Condition(StateChartConditionDelegate condition);

    /// <summary>Adds an effect.</summary>
    IStateChartTransitionEditor Effect(StateChartEffectDelegate effect);

    /// <summary>Sets the vertex that the transition leads to.</summary>
    IStateChartTransitionEditor Target(IStateChartVertexEditor target);
}
