namespace Quorvel.StateCharts;

enum VertexType : byte
{
    State,
    Initial,
    Final,
    DeepHistory,
    ShallowHistory,
    Terminate,
    Choice,
    Fork,
    Join,
    Junction,
}

sealed record VertexRecord(
    VertexId Id,
    VertexType VertexType,
    string? Name,
    string? NestingName,
    VertexId Parent,
    VertexId InitialState,
    VertexId[] Children,
    TransitionRecord[] Transitions,
    StateChartAction[] EntryActions,
    StateChartAction[] ExitActions,
    StateChartDoActivityDelegate[] DoActivityActions);

sealed record TransitionRecord(
    IStateChartEvent Trigger,
    VertexId TargetVertex,
    StateChartConditionDelegate[] Conditions,
    StateChartEffectDelegate[] Effects);

/// <summary>An immutable chart declaration, shared by all runs.</summary>
sealed class StateChartConfig(VertexRecord[] vertices, VertexId mainInitial)
{
    public int VertexCount => vertices.Length;

    public VertexId MainInitial => mainInitial;

    public VertexRecord this[VertexId vertex] => vertices[vertex.Id];

    /// <summary>Whether the vertex is a state with a transition to the target.</summary>
    public static bool LeadsTo(VertexRecord state, VertexId target)
    {
        foreach (var transition in state.Transitions)
        {
            if (transition.TargetVertex == target)
            {
                return state.VertexType == VertexType.State;
            }
        }

        return false;
    }

    /// <summary>Whether a vertex lies inside another one, at any depth. False for a vertex and itself.</summary>
    public bool ContainsAncestor(VertexId vertex, VertexId ancestor)
    {
        do
        {
            vertex = this[vertex].Parent;
        }
        while (vertex.IsValid && vertex != ancestor);

        return vertex.IsValid;
    }
}
