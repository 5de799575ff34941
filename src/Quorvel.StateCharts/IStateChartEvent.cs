namespace Quorvel.StateCharts;

/// <summary>
/// An event that a chart can react to. Events are compared by reference, not by name: create each one once, with
/// <see cref="StateChartFactory.CreateEvent(string, string)"/>, and keep it.
/// </summary>
public interface IStateChartEvent;

sealed class StateChartEvent(string? name, string? definingClass) : IStateChartEvent
{
    static int instanceCounter;

    readonly int id = Interlocked.Increment(ref instanceCounter);

    /// <summary>Triggered by the chart itself to take the transitions of completed vertices.</summary>
    public static readonly StateChartEvent CompletionTrigger = new("CompletionTrigger", nameof(StateChart));

    public override string ToString()
    {
        var label = name ?? $"event_{id}";
        return definingClass is null ? label : $"{definingClass}~{label}";
    }
}
