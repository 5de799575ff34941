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

/// <summary>A chart as it was declared. Nothing changes it any more, and every run shares it.</summary>
sealed class StateChartConfig(VertexRecord[] vertices, VertexId mainInitial)
{
    public int VertexCount => vertices.Length;

    public VertexId MainInitial => mainInitial;

    public VertexRecord this[VertexId vertex] => vertices[vertex.Id];

    /// <summary>Whether a state has a transition to that vertex.</summary>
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

    /// <summary>Whether one vertex lies somewhere inside another. None lies inside itself.</summary>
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
