using Quorvel.StateCharts;

namespace Quorvel.GameStates;

/// <summary>A state with a nested chart. Completes when that chart reaches its final state.</summary>
/// <inheritdoc cref="AStateChartState"/>
public abstract class ANestedStateChartState
{
    /// <summary>The inner state into which the outer chart may nest further states.</summary>
    public IStateChartStateEditor? InternalInState { get; set; }

    /// <summary>Declares the nested chart.</summary>
    public virtual void SetupStateChart(IStateChartEditor editor) { }

    protected virtual void OnEntry() { }
    protected virtual void OnExit() { }

    public void Entry() => OnEntry();
    public void Exit() => OnExit();
}
