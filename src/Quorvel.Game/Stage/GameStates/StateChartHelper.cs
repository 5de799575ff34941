using Quorvel.StateCharts;

namespace Quorvel.GameStates;

/// <summary>Adds state objects to a chart. By default, a state is named by its full type name.</summary>
public static class StateChartHelper
{
    public static IStateChartStateEditor AddState(AStateChartState state, IStateChartEditor editor, string? name = null)
    {
        var vertex = editor.State(GetStateName(state, name));
        vertex.Entry(state.Entry);
        vertex.Exit(state.Exit);
        return vertex;
    }

    public static IStateChartStateEditor AddState(AActivityStateChartState state, IStateChartEditor editor, string? name = null)
    {
        var vertex = AddState((AStateChartState)state, editor, name);
        vertex.Do(state.DoActivity);
        return vertex;
    }

    public static IStateChartStateEditor AddState(ANestedStateChartState state, IStateChartEditor editor, string? name = null)
    {
        var vertex = editor.State(GetStateName(state, name));
        vertex.Entry(state.Entry);
        state.SetupStateChart(vertex.Nest());
        vertex.Exit(state.Exit);
        return vertex;
    }

    public static string GetStateName(object state, string? name) => name ?? state.GetType().FullName!;

    /// <summary>Evaluates the condition each time the guard is tested.</summary>
    public static StateChartConditionDelegate Not(Func<bool> condition) => () => !condition();
}

public static class StateChartExtensions
{
    static readonly StateChartConditionDelegate always = () => true;

    /// <summary>For the last branch of a choice.</summary>
    public static IStateChartTransitionEditor ElseCondition(this IStateChartTransitionEditor transition) => transition.Condition(always);
}
