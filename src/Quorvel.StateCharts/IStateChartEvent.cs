namespace Quorvel.StateCharts;

/// <summary>
/// Something that a chart can react to. An event is itself and nothing else: two that were created with the same name are
/// two events. Create each one once, with <see cref="StateChartFactory.CreateEvent(string, string)"/>, and keep it.
/// </summary>
public interface IStateChartEvent;

sealed class StateChartEvent(string? name, string? definingClass) : IStateChartEvent
{
    static int instanceCounter;

    readonly int id = Interlocked.Increment(ref instanceCounter);

    /// <summary>Triggered by the chart itself, again and again, to move whatever is complete.</summary>
    public static readonly StateChartEvent CompletionTrigger = new("CompletionTrigger", nameof(StateChart));

    public override string ToString()
    {
        var label = name ?? $"event_{id}";
        return definingClass is null ? label : $"{definingClass}~{label}";
    }
}
