namespace Quorvel.StateCharts;

enum InnerStates : byte
{
    /// <summary>Not active.</summary>
    Inactive,

    /// <summary>The target of a transition in this step. Entered once all transitions of the step are known.</summary>
    Entering,

    /// <summary>A vertex other than a state, which takes a transition as soon as it can.</summary>
    WaitingCompletion,

    /// <summary>A state whose do-activity is in progress.</summary>
    Doing,

    /// <summary>A composite state that hasn't reached a final vertex.</summary>
    CompositeDoing,

    /// <summary>A state that is complete.</summary>
    Done,

    /// <summary>A state that waits at a join until all others have arrived.</summary>
    SyncExiting,
}

/// <summary>
/// One run of a chart: its active vertices, and the pending work of a step. It selects the transitions but only queues the owner's
/// code, whose order therefore doesn't depend on the order of selection.
/// </summary>
sealed class StateChartData(StateChartConfig config, Action<DoActivity> activityAborted)
{
    readonly InnerStates[] innerStates = new InnerStates[config.VertexCount];
    readonly DoActivity?[] doActivities = new DoActivity?[config.VertexCount];
    readonly VertexId?[] history = new VertexId?[config.VertexCount];
    readonly VertexId?[] currentSync = new VertexId?[config.VertexCount];
    readonly List<VertexId> currentlyActiveVertexes = [];
    readonly List<VertexId> vertexesToAsk = [];

    public List<TransitionRecord> TransitionEventEffectsToBePerformed { get; } = [];

    public List<VertexId> StatesToBeExited { get; } = [];

    public List<TransitionRecord> TransitionsToBePerformed { get; } = [];

    public List<VertexId> StatesToBeEntered { get; } = [];

    public List<VertexId> StatesToBeExecutedWithDoActivity { get; } = [];

    /// <summary>Activities completed during a step. Their states become complete at its end.</summary>
    public List<DoActivity> CompletedActivities { get; } = [];

    public IStateChartEvent? CurrentlyRunningTrigger { get; set; }

    /// <summary>Whether a completion transition was taken, after which others may be possible.</summary>
    public bool CompletionDone { get; set; }

    /// <summary>Whether a top-level final vertex was reached.</summary>
    public bool Finished { get; private set; }

    /// <summary>Whether the run was terminated, which skips exit actions.</summary>
    public bool Terminated { get; private set; }

    public bool HasEnded => Finished || Terminated;

    /// <summary>Lets every active vertex take one transition, the most recently activated one first. Returns false if none did.</summary>
    public bool ExecuteTrigger(IStateChartEvent trigger)
    {
        TransitionEventEffectsToBePerformed.Clear();
        StatesToBeExited.Clear();
        TransitionsToBePerformed.Clear();
        StatesToBeEntered.Clear();
        StatesToBeExecutedWithDoActivity.Clear();

        // Iterates over a copy, since transitions change the active vertices.
        vertexesToAsk.Clear();
        vertexesToAsk.AddRange(currentlyActiveVertexes);
        var anyTaken = false;
        for (var i = vertexesToAsk.Count - 1; i >= 0; i--)
        {
            anyTaken |= ExecuteTrigger(config[vertexesToAsk[i]], trigger);
        }

        return anyTaken;
    }

    /// <summary>Marks a vertex for entry, together with its enclosing states and its initial vertex.</summary>
    public void PrepareEntry(VertexId target)
    {
        var vertex = config[target];
        Activate(target);

        // A choice may lead out of the states around it, so these are only entered with the vertex that it leads to.
        if (vertex.VertexType is not (VertexType.State or VertexType.Final))
        {
            return;
        }

        for (var ancestor = vertex.Parent; ancestor.IsValid; ancestor = config[ancestor].Parent)
        {
            Activate(ancestor);
        }

        if (vertex.InitialState.IsValid)
        {
            Activate(vertex.InitialState);
        }
    }

    /// <summary>Enters all marked vertices, outer states first.</summary>
    public void EnterStates()
    {
        for (var i = currentlyActiveVertexes.Count - 1; i >= 0; i--)
        {
            EnterFromOutside(currentlyActiveVertexes[i]);
        }
    }

    void EnterFromOutside(VertexId vertex)
    {
        if (vertex.IsValid && innerStates[vertex.Id] == InnerStates.Entering)
        {
            EnterFromOutside(config[vertex].Parent);
            Enter(config[vertex]);
        }
    }

    public void StartActivity(DoActivity activity) => doActivities[activity.State.Id] = activity;

    /// <summary>Deactivates all vertices without exit actions, and aborts their activities.</summary>
    public void Stop()
    {
        while (currentlyActiveVertexes is [.., var vertex])
        {
            Deactivate(vertex);
            AbortActivity(vertex);
        }
    }

    /// <summary>Marks the activity's state as complete. Returns false if the state has been left since.</summary>
    public bool SetStateDone(DoActivity activity)
    {
        var state = activity.State.Id;
        if (doActivities[state] != activity)
        {
            return false;
        }

        doActivities[state] = null;
        innerStates[state] = InnerStates.Done;
        return true;
    }

    bool ExecuteTrigger(VertexRecord vertex, IStateChartEvent trigger)
    {
        var isCompletion = trigger == StateChartEvent.CompletionTrigger;
        var canTrigger = innerStates[vertex.Id.Id] switch
        {
            InnerStates.Done => true,
            InnerStates.Doing or InnerStates.CompositeDoing or InnerStates.SyncExiting => !isCompletion,
            InnerStates.WaitingCompletion => isCompletion,
            _ => false,
        };
        if (!canTrigger)
        {
            return false;
        }

        if (FindHistory(vertex) is { } last)
        {
            Move(vertex.Id, last, isCompletion);
            return true;
        }

        var anyTaken = false;
        foreach (var transition in vertex.Transitions)
        {
            if (transition.Trigger == trigger && Array.TrueForAll(transition.Conditions, static condition => condition()))
            {
                Take(transition, vertex.Id);
                anyTaken = true;
                if (vertex.VertexType != VertexType.Fork)
                {
                    break;
                }
            }
        }

        if (!anyTaken)
        {
            switch (vertex.VertexType)
            {
                case VertexType.Choice or VertexType.Junction:
                    throw new InvalidOperationException("No conditions were met and 'Choice' could not transition to any of the options");

                // Without a recorded state, the enclosing state starts at its initial vertex.
                case VertexType.ShallowHistory or VertexType.DeepHistory:
                    Move(vertex.Id, vertex.Parent, isCompletion);
                    return true;
            }
        }

        return anyTaken;
    }

    /// <summary>The enclosing state's last active inner state; for a deep history, the innermost one.</summary>
    VertexId? FindHistory(VertexRecord vertex)
    {
        if (vertex.VertexType is not (VertexType.ShallowHistory or VertexType.DeepHistory))
        {
            return null;
        }

        var last = history[vertex.Parent.Id];
        while (vertex.VertexType == VertexType.DeepHistory && last is { } state && history[state.Id] is { } inner)
        {
            last = inner;
        }

        return last;
    }

    void Take(TransitionRecord transition, VertexId source)
    {
        var target = transition.TargetVertex;
        if (!target.IsValid)
        {
            TransitionEventEffectsToBePerformed.Add(transition);
            return;
        }

        var isWaiting = currentSync[source.Id] == target;
        if (isWaiting)
        {
            return;
        }

        TransitionsToBePerformed.Add(transition);
        var isCompletion = transition.Trigger == StateChartEvent.CompletionTrigger;
        switch (config[target].VertexType)
        {
            case VertexType.Terminate:
                Terminated = true;
                break;

            case VertexType.Join when config[source].VertexType == VertexType.State:
                Synchronize(source, target, isCompletion);
                break;

            default:
                Move(source, target, isCompletion);
                break;
        }
    }

    /// <summary>Lets a state wait at a join. When the last one arrives, all of them move on.</summary>
    void Synchronize(VertexId source, VertexId join, bool isCompletion)
    {
        AbortActivity(source);
        innerStates[source.Id] = InnerStates.SyncExiting;
        currentSync[source.Id] = join;
        for (var i = 0; i < config.VertexCount; i++)
        {
            if (currentSync[i] != join && StateChartConfig.LeadsTo(config[new VertexId(i)], join))
            {
                return;
            }
        }

        for (var i = 0; i < config.VertexCount; i++)
        {
            if (currentSync[i] == join)
            {
                Move(new VertexId(i), join, isCompletion);
            }
        }
    }

    void Move(VertexId source, VertexId target, bool isCompletion)
    {
        CompletionDone |= isCompletion;

        // Leaves the innermost states first, up to the state that contains both source and target. This is the source itself if the target lies inside it.
        LeaveDescendants(source);
        for (var left = source; left.IsValid && !config.ContainsAncestor(target, left); left = config[left].Parent)
        {
            // After a fork, other states are active beside the source.
            LeaveDescendants(left);
            Leave(left);
        }

        PrepareEntry(target);
    }

    void LeaveDescendants(VertexId vertex)
    {
        foreach (var child in config[vertex].Children)
        {
            LeaveDescendants(child);
            Leave(child);
        }
    }

    void Leave(VertexId vertex)
    {
        // Vertices that are only marked for entry, or are waiting, were never entered and thus need no exit actions.
        if (innerStates[vertex.Id] is InnerStates.Doing or InnerStates.CompositeDoing or InnerStates.Done or InnerStates.SyncExiting)
        {
            StatesToBeExited.Add(vertex);
        }

        Deactivate(vertex);
        AbortActivity(vertex);
    }

    void AbortActivity(VertexId vertex)
    {
        if (doActivities[vertex.Id] is { } activity)
        {
            doActivities[vertex.Id] = null;
            if (activity.Abort())
            {
                activityAborted(activity);
            }
        }
    }

    void Enter(VertexRecord vertex)
    {
        switch (vertex.VertexType)
        {
            case VertexType.State:
                StatesToBeEntered.Add(vertex.Id);
                if (vertex.Parent.IsValid)
                {
                    history[vertex.Parent.Id] = vertex.Id;
                }

                if (vertex.Children.Length > 0)
                {
                    innerStates[vertex.Id.Id] = InnerStates.CompositeDoing;
                }
                else if (vertex.DoActivityActions.Length > 0)
                {
                    innerStates[vertex.Id.Id] = InnerStates.Doing;
                    StatesToBeExecutedWithDoActivity.Add(vertex.Id);
                }
                else
                {
                    innerStates[vertex.Id.Id] = InnerStates.Done;
                }

                break;

            case VertexType.Final:
                Deactivate(vertex.Id);
                if (vertex.Parent.IsValid)
                {
                    innerStates[vertex.Parent.Id] = InnerStates.Done;
                    history[vertex.Parent.Id] = null;
                }
                else
                {
                    Finished = true;
                }

                break;

            default:
                innerStates[vertex.Id.Id] = InnerStates.WaitingCompletion;
                break;
        }
    }

    void Activate(VertexId vertex)
    {
        if (innerStates[vertex.Id] == InnerStates.Inactive)
        {
            innerStates[vertex.Id] = InnerStates.Entering;
            currentlyActiveVertexes.Add(vertex);
        }
    }

    void Deactivate(VertexId vertex)
    {
        if (innerStates[vertex.Id] != InnerStates.Inactive)
        {
            innerStates[vertex.Id] = InnerStates.Inactive;
            currentSync[vertex.Id] = null;
            currentlyActiveVertexes.Remove(vertex);
        }
    }
}
