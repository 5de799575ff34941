namespace Quorvel.StateCharts.Tests;

/// <summary>Records what a chart does: "+A" enters a state, "-A" leaves it, "do A" starts its work, "!A" aborts it. Effects are recorded by name.</summary>
sealed class TracedChart
{
    readonly List<string> steps = [];
    readonly Dictionary<IStateChartDoActivity, string> activityNames = [];
    readonly Dictionary<string, IStateChartDoActivity> activities = [];

    public TracedChart(Action<TracedChart, IStateChartEditor> declare)
    {
        Chart = StateChartFactory.Create(editor => declare(this, editor));
        Chart.OnDoActivityAborted += activity => steps.Add($"!{activityNames[activity]}");
        Chart.FinishEvent += (_, _) => steps.Add("finished");
        Chart.TerminateEvent += (_, _) => steps.Add("terminated");
        Chart.Start();
        Started = TakeSteps();
    }

    public IStateChart Chart { get; }

    public string Started { get; }

    public IStateChartStateEditor State(IStateChartEditor editor, string name)
    {
        var state = editor.State(name);
        state.Entry(() => steps.Add($"+{name}"));
        state.Exit(() => steps.Add($"-{name}"));
        return state;
    }

    /// <summary>A state whose work lasts until <see cref="Complete"/>.</summary>
    public IStateChartStateEditor Working(IStateChartEditor editor, string name)
    {
        var state = State(editor, name);
        state.Do(activity =>
        {
            steps.Add($"do {name}");
            activities[name] = activity;
            activityNames[activity] = name;
        });
        return state;
    }

    public StateChartEffectDelegate Effect(string name) => () => steps.Add(name);

    public string Trigger(IStateChartEvent trigger)
    {
        Chart.Trigger(trigger);
        return TakeSteps();
    }

    public string Complete(string state)
    {
        Assert.True(activities[state].Complete());
        return TakeSteps();
    }

    public string TakeSteps()
    {
        var taken = string.Join(" ", steps);
        steps.Clear();
        return taken;
    }
}
