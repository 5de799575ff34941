using System.Runtime.CompilerServices;

namespace Quorvel.StateCharts;

/// <summary>Makes charts and their events.</summary>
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

    /// <summary>Called with every new chart: the place to connect a logger to its events.</summary>
    public static Action<IStateChart>? OnStateChartCreated { get; set; }

    /// <summary>Called with every new event that has no name.</summary>
    public static Action<IStateChartEvent>? OnStateChartEventCreated { get; set; }

    /// <summary>Makes a chart from its declaration. It waits to be started.</summary>
    public static IStateChart Create(StateChartEditDelegate editDelegate)
    {
        OnBeforeCreateStateChart?.Invoke(editDelegate);
        var chart = new StateChart(editDelegate);
        OnStateChartCreated?.Invoke(chart);
        return chart;
    }

    /// <summary>Makes an event with a name. A field's name will do: a leading underscore is dropped.</summary>
    /// <param name="name">The name in logs and messages.</param>
    /// <param name="callerFilePath">Left to the compiler: the file that defines the event names it too.</param>
    public static IStateChartEvent CreateEvent(string name, [CallerFilePath] string callerFilePath = "")
    {
        if (name.Length > 1 && name[0] == '_')
        {
            name = char.ToUpperInvariant(name[1]) + name[2..];
        }

        return new StateChartEvent(name, Path.GetFileNameWithoutExtension(callerFilePath));
    }

    /// <summary>Makes an event without a name.</summary>
    public static IStateChartEvent CreateEvent()
    {
        var created = new StateChartEvent(null, null);
        OnStateChartEventCreated?.Invoke(created);
        return created;
    }
}
