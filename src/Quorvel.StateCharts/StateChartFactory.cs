using System.Runtime.CompilerServices;

namespace Quorvel.StateCharts;

/// <summary>Creates charts and their events.</summary>
/// <example>
/// <code>
/// static readonly IStateChartEvent Push = StateChartFactory.CreateEvent("Push");
///
/// var door = StateChartFactory.Create(editor =>
/// {
///     var closed = editor.State("Closed");
///     var open = editor.State("Open");
///     editor.Initial().Transition().Target(closed);
///     closed.Event(Push).Target(open);
///     open.Entry(() => Console.WriteLine("Come in!"));
/// });
/// door.Start();
/// door.Trigger(Push);
/// </code>
/// </example>
public static class StateChartFactory
{
    /// <summary>Called before a chart is declared.</summary>
    public static Action<StateChartEditDelegate>? OnBeforeCreateStateChart { get; set; }

    /// <summary>Called with every new chart, for example to log its events.</summary>
    public static Action<IStateChart>? OnStateChartCreated { get; set; }

    /// <summary>Called with every new event that has no name.</summary>
    public static Action<IStateChartEvent>? OnStateChartEventCreated { get; set; }

    /// <summary>Creates a chart from its declaration. The caller has to start it.</summary>
    public static IStateChart Create(StateChartEditDelegate editDelegate)
    {
        OnBeforeCreateStateChart?.Invoke(editDelegate);
        var chart = new StateChart(editDelegate);
        OnStateChartCreated?.Invoke(chart);
        return chart;
    }

    /// <summary>Creates a named event. Names of private fields are accepted: _push becomes Push.</summary>
    /// <param name="name">The name in logs and messages.</param>
    /// <param name="callerFilePath">Provided by the compiler: logs show the file's name before the event's.</param>
    public static IStateChartEvent CreateEvent(string name, [CallerFilePath] string callerFilePath = "")
    {
        if (name.Length > 1 && name[0] == '_')
        {
            name = char.ToUpperInvariant(name[1]) + name[2..];
        }

        return new StateChartEvent(name, Path.GetFileNameWithoutExtension(callerFilePath));
    }

    /// <summary>Creates an event without a name.</summary>
    public static IStateChartEvent CreateEvent()
    {
        var created = new StateChartEvent(null, null);
        OnStateChartEventCreated?.Invoke(created);
        return created;
    }
}
