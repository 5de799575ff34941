using System.Runtime.CompilerServices;

namespace Quorvel.StateCharts;

/// <summary>Declares the vertices of a chart, or those inside one state.</summary>
public interface IStateChartEditor
{
    /// <summary>The chart that is being declared, for actions that need it later.</summary>
    IStateChart StateChart { get; }

    /// <summary>Adds a state.</summary>
    IStateChartStateEditor State(string? name = null);

    /// <summary>Adds the vertex where the chart, or the surrounding state, begins. It waits until one of its transitions may be taken.</summary>
    IStateChartVertexEditor Initial(string? name = null);

    /// <summary>Adds a vertex that completes the surrounding state or, on the top level, ends the run.</summary>
    IStateChartVertexEditor Final(string? name = null);

    /// <summary>Adds a fork in the road: the first transition that may be taken is taken, and one of them must be.</summary>
    IStateChartVertexEditor Choice(string name);

    /// <summary>Adds a vertex where several ways meet and part again; otherwise like a choice.</summary>
    IStateChartVertexEditor Junction(string name);

    /// <summary>Adds the way back into the surrounding state to where it was left. Its own transition says where to begin the first time.</summary>
    IStateChartVertexEditor ShallowHistory(string? name = null);

    /// <summary>Like <see cref="ShallowHistory"/>, but the inner states go on where they were, too.</summary>
    IStateChartVertexEditor DeepHistory(string? name = null);

    /// <summary>Adds a vertex that takes all of its transitions at once: what they lead to is active side by side.</summary>
    IStateChartVertexEditor Fork(string name);

    /// <summary>Adds a vertex where all states that lead to it wait for each other.</summary>
    IStateChartVertexEditor Join(string name);

    /// <summary>Adds a vertex that breaks the run off: nothing is left properly.</summary>
    IStateChartVertexEditor Terminate(string? name = null);
}

/// <summary>Declares what leaves a vertex.</summary>
public interface IStateChartVertexEditor
{
    /// <summary>Adds a transition that is taken when the vertex is complete. Transitions are tried in the order of their declaration.</summary>
    IStateChartTransitionEditor Transition();
}

/// <summary>Declares a state.</summary>
/// <remarks>
/// A state with others inside is complete when it reaches a final vertex of its own; any other state when its do-activity is,
/// and one without a do-activity at once.
/// </remarks>
public interface IStateChartStateEditor : IStateChartVertexEditor
{
    /// <summary>Adds a transition that is taken on an event.</summary>
    IStateChartTransitionEditor Event(IStateChartEvent trigger);

    /// <summary>Adds an action for when the state is entered.</summary>
    void Entry(StateChartAction action);

    /// <summary>
    /// Adds a do-activity, begun once the state is entered. Several share one handle, and each has to complete it. A state with
    /// others inside never begins its own.
    /// </summary>
    void Do(StateChartDoActivityDelegate action);

    /// <summary>Adds an action for when the state is left.</summary>
    void Exit(StateChartAction action);

    /// <summary>The editor for what lies inside this state, always the same one.</summary>
    /// <param name="nestingName">Where the inner vertices come from, for logs: the calling file, unless said otherwise.</param>
    IStateChartEditor Nest([CallerFilePath] string nestingName = "");
}

/// <summary>Declares a transition. Without a target it runs its effects and leaves every state as it is.</summary>
public interface IStateChartTransitionEditor
{
    /// <summary>Adds a guard; all of them must hold.</summary>
    IStateChartTransitionEditor Condition(StateChartConditionDelegate condition);

    /// <summary>Adds an effect.</summary>
    IStateChartTransitionEditor Effect(StateChartEffectDelegate effect);

    /// <summary>Sets where the transition leads.</summary>
    IStateChartTransitionEditor Target(IStateChartVertexEditor target);
}
