namespace Quorvel.StateCharts;

/// <summary>Compiles a chart's declaration and runs it: <see cref="StateChartData"/> selects the transitions, this class calls the owner's code.</summary>
sealed class StateChart : IStateChart
{
    /// <summary>More than any chart needs in one step: a chart that reaches this limit would loop for ever.</summary>
    const int MaxCompletionPasses = 1000;

    readonly StateChartConfig config;
    StateChartData? run;
    bool inStep;
    int completionPasses;

    public StateChart(StateChartEditDelegate editDelegate)
    {
        Name = OwnerOf(editDelegate);
        List<Vertex> vertices = [];
        var editor = new StateChartEditor(this, vertices, VertexId.Invalid, null);
        editDelegate(editor);
        config = new StateChartConfig([.. vertices.Select(vertex => vertex.ToRecord())], editor.InitialState);
    }

    public event EventHandler<VertexId>? StateEntryEvent;

    public event EventHandler<VertexId>? StateExitEvent;

    public event EventHandler? FinishEvent;

    public event EventHandler? TerminateEvent;

    public event Action<IStateChartDoActivity>? OnDoActivityAborted;

    public string Name { get; }

    public void Start()
    {
        if (inStep || run is { HasEnded: false })
        {
            return;
        }

        if (!config.MainInitial.IsValid)
        {
            throw new InvalidOperationException($"State chart {Name} has no initial vertex to start from.");
        }

        run = new StateChartData(config, activity => OnDoActivityAborted?.Invoke(activity));
        run.PrepareEntry(config.MainInitial);
        run.EnterStates();
        Process(run, null);
    }

    public void Trigger(IStateChartEvent? trigger)
    {
        if (trigger is null)
        {
            return;
        }

        if (run is not { } current)
        {
            throw new InvalidOperationException($"State chart {Name} was triggered by '{trigger}' before it was started.");
        }

        if ((current.CurrentlyRunningTrigger ?? (inStep ? StateChartEvent.CompletionTrigger : null)) is { } running)
        {
            throw new InvalidOperationException(
                $"Incorrect StateChart flow: Trigger '{running}', automatically called Trigger '{trigger}' in the same StackTrace.");
        }

        // Not reset in a finally block: after an exception the step is incomplete, and later triggers must fail.
        current.CurrentlyRunningTrigger = trigger;
        if (!current.HasEnded)
        {
            Process(current, trigger);
        }

        current.CurrentlyRunningTrigger = null;
    }

    public string Describe(VertexId vertex)
    {
        var record = config[vertex];
        return $"{record.NestingName ?? Name}~{record.Name ?? $"{record.VertexType}_{vertex.Id}"}";
    }

    public void OnActivityCompleted(DoActivity activity)
    {
        if (inStep)
        {
            run!.CompletedActivities.Add(activity);
        }
        else if (run!.SetStateDone(activity))
        {
            Process(run, null);
        }
    }

    /// <summary>Processes a trigger, if there is one, then takes completion transitions until none is left.</summary>
    void Process(StateChartData current, IStateChartEvent? trigger)
    {
        inStep = true;
        completionPasses = 0;
        try
        {
            if (trigger is null || ExecuteTrigger(current, trigger))
            {
                ExecuteCompletionTrigger(current);
            }
        }
        finally
        {
            inStep = false;
        }

        if (current.HasEnded)
        {
            current.Stop();
        }

        if (current.Terminated)
        {
            TerminateEvent?.Invoke(this, EventArgs.Empty);
        }

        if (current.Finished)
        {
            FinishEvent?.Invoke(this, EventArgs.Empty);
        }
    }

    void ExecuteCompletionTrigger(StateChartData current)
    {
        do
        {
            if (++completionPasses > MaxCompletionPasses)
            {
                throw new InvalidOperationException($"State chart {Name} is in an endless loop of states that complete immediately.");
            }

            current.CompletionDone = false;
            ExecuteTrigger(current, StateChartEvent.CompletionTrigger);
        }
        while (current.CompletionDone && !current.HasEnded);
    }

    bool ExecuteTrigger(StateChartData current, IStateChartEvent trigger)
    {
        if (!current.ExecuteTrigger(trigger))
        {
            return false;
        }

        current.EnterStates();
        RunEffects(current.TransitionEventEffectsToBePerformed);
        if (!current.Terminated)
        {
            foreach (var state in current.StatesToBeExited)
            {
                StateExitEvent?.Invoke(this, state);
                RunActions(config[state].ExitActions);
            }
        }

        RunEffects(current.TransitionsToBePerformed);
        foreach (var state in current.StatesToBeEntered)
        {
            StateEntryEvent?.Invoke(this, state);
            RunActions(config[state].EntryActions);
        }

        foreach (var state in current.StatesToBeExecutedWithDoActivity)
        {
            StartActivity(current, state);
        }

        FinishActivities(current);
        return true;
    }

    void StartActivity(StateChartData current, VertexId state)
    {
        var actions = config[state].DoActivityActions;
        var activity = new DoActivity(this, state, actions.Length);
        current.StartActivity(activity);
        foreach (var action in actions)
        {
            action(activity);
        }
    }

    /// <summary>Applies completions that were reported during the step, after all of its activities have started.</summary>
    void FinishActivities(StateChartData current)
    {
        var anyDone = false;
        foreach (var activity in current.CompletedActivities)
        {
            anyDone |= current.SetStateDone(activity);
        }

        current.CompletedActivities.Clear();
        if (anyDone)
        {
            ExecuteCompletionTrigger(current);
        }
    }

    static void RunActions(StateChartAction[] actions)
    {
        foreach (var action in actions)
        {
            action();
        }
    }

    static void RunEffects(List<TransitionRecord> transitions)
    {
        foreach (var transition in transitions)
        {
            foreach (var effect in transition.Effects)
            {
                effect();
            }
        }
    }

    /// <summary>The class that declares the chart. For a lambda, this skips the compiler-generated class around it.</summary>
    static string OwnerOf(StateChartEditDelegate editDelegate)
    {
        var owner = editDelegate.Target?.GetType() ?? editDelegate.Method.DeclaringType;
        while (owner is { DeclaringType: { } outer } && owner.Name.StartsWith('<'))
        {
            owner = outer;
        }

        return owner?.Name ?? nameof(StateChart);
    }
}
