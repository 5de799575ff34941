using Quorvel.StateCharts;

namespace Quorvel.GameStates;

/// <summary>A state with a chart inside; it is done when that chart reaches its end.</summary>
/// <inheritdoc cref="AStateChartState"/>
public abstract class ANestedStateChartState
{
    /// <summary>The inner state into which the builder of the outer chart may nest more.</summary>
    public IStateChartStateEditor? InternalInState { get; set; }

    /// <summary>Declares the chart inside.</summary>
    public virtual void SetupStateChart(IStateChartEditor editor) { }

    protected virtual void OnEntry() { }
    protected virtual void OnExit() { }

    public void Entry() => OnEntry();
    public void Exit() => OnExit();
}
