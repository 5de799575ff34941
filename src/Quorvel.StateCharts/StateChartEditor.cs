namespace Quorvel.StateCharts;

/// <summary>Collects the vertices of one level: the top of a chart, or the inside of a state.</summary>
sealed class StateChartEditor(IStateChart chart, List<Vertex> allVertices, VertexId parent, string? nestingName) : IStateChartEditor
{
    readonly List<VertexId> children = [];

    public IStateChart StateChart => chart;

    public VertexId InitialState { get; private set; } = VertexId.Invalid;

    public VertexId[] Children => [.. children];

    public IStateChartStateEditor State(string? name = null) => AddVertex(VertexType.State, name);

    public IStateChartVertexEditor Initial(string? name = null)
    {
        if (!parent.IsValid && InitialState.IsValid)
        {
            throw new InvalidOperationException("Duplicated inital vertex");
        }

        // Inside a state the last initial vertex wins, so that a subclass can replace the one of its base class.
        var initial = AddVertex(VertexType.Initial, name);
        InitialState = initial.Id;
        return initial;
    }

    public IStateChartVertexEditor Final(string? name = null) => AddVertex(VertexType.Final, name);

    public IStateChartVertexEditor Choice(string name) => AddVertex(VertexType.Choice, name);

    public IStateChartVertexEditor Junction(string name) => AddVertex(VertexType.Junction, name);

    public IStateChartVertexEditor ShallowHistory(string? name = null) => AddHistory(VertexType.ShallowHistory, name);

    public IStateChartVertexEditor DeepHistory(string? name = null) => AddHistory(VertexType.DeepHistory, name);

    public IStateChartVertexEditor Fork(string name) => AddVertex(VertexType.Fork, name);

    public IStateChartVertexEditor Join(string name) => AddVertex(VertexType.Join, name);

    public IStateChartVertexEditor Terminate(string? name = null) => AddVertex(VertexType.Terminate, name);

    public StateChartEditor NestInto(VertexId state, string nesting) => new(chart, allVertices, state, nesting);

    Vertex AddHistory(VertexType type, string? name) => parent.IsValid
        ? AddVertex(type, name)
        : throw new InvalidOperationException("Only states have a history, a whole chart does not");

    Vertex AddVertex(VertexType type, string? name)
    {
        var vertex = new Vertex(this, new VertexId(allVertices.Count), type, name, nestingName, parent);
        allVertices.Add(vertex);
        children.Add(vertex.Id);
        return vertex;
    }
}

/// <summary>A vertex being declared. Callers get it as the interface that exposes what its type allows.</summary>
sealed class Vertex(StateChartEditor editor, VertexId id, VertexType type, string? name, string? nestingName, VertexId parent)
    : IStateChartStateEditor
{
    readonly List<Transition> transitions = [];
    readonly List<StateChartAction> entryActions = [];
    readonly List<StateChartAction> exitActions = [];
    readonly List<StateChartDoActivityDelegate> doActivityActions = [];
    StateChartEditor? nestedEditor;

    public VertexId Id => id;

    public IStateChartTransitionEditor Transition() => Event(StateChartEvent.CompletionTrigger);

    public IStateChartTransitionEditor Event(IStateChartEvent trigger)
    {
        if (type is VertexType.Final or VertexType.Terminate)
        {
            throw new InvalidOperationException("Error, can't have transition");
        }

        var transition = new Transition(trigger);
        transitions.Add(transition);
        return transition;
    }

    public void Entry(StateChartAction action) => entryActions.Add(action);

    public void Do(StateChartDoActivityDelegate action) => doActivityActions.Add(action);

    public void Exit(StateChartAction action) => exitActions.Add(action);

    public IStateChartEditor Nest(string nestingName) =>
        nestedEditor ??= editor.NestInto(id, Path.GetFileNameWithoutExtension(nestingName));

    public VertexRecord ToRecord() => new(
        id,
        type,
        name,
        nestingName,
        parent,
        nestedEditor?.InitialState ?? VertexId.Invalid,
        nestedEditor?.Children ?? [],
        [.. transitions.Select(transition => transition.ToRecord())],
        [.. entryActions],
        [.. exitActions],
        [.. doActivityActions]);
}

sealed class Transition(IStateChartEvent trigger) : IStateChartTransitionEditor
{
    readonly List<StateChartConditionDelegate> conditions = [];
    readonly List<StateChartEffectDelegate> effects = [];
    VertexId targetVertex = VertexId.Invalid;

    public IStateChartTransitionEditor Condition(StateChartConditionDelegate condition)
    {
        conditions.Add(condition);
        return this;
    }

    public IStateChartTransitionEditor Effect(StateChartEffectDelegate effect)
    {
        effects.Add(effect);
        return this;
    }

    public IStateChartTransitionEditor Target(IStateChartVertexEditor target)
    {
        targetVertex = ((Vertex)target).Id;
        return this;
    }

    public TransitionRecord ToRecord() => new(trigger, targetVertex, [.. conditions], [.. effects]);
}
