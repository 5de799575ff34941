namespace Quorvel.StateCharts;

enum InnerStates : byte
{
    /// <summary>Not part of the run at this moment.</summary>
    Inactive,

    /// <summary>Where a transition of this step leads; entered once all transitions of the step are known.</summary>
    Entering,

    /// <summary>Whatever is no state moves on as soon as it may.</summary>
    WaitingCompletion,

    /// <summary>A state whose do-activity is under way.</summary>
    Doing,

    /// <summary>A state with others inside that has not reached its final vertex.</summary>
    CompositeDoing,

    /// <summary>A state that is complete.</summary>
    Done,

    /// <summary>A state that has taken its way to a join, and is left when all others have.</summary>
    SyncExiting,
}

/// <summary>
/// One run of a chart: which vertices are active, and what a step has still to do. Here it is decided who moves where; the
/// owner's code is only queued, so that its order does not hang on the order of these decisions.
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

    /// <summary>Activities that were completed in the middle of a step: their states are done at its end.</summary>
    public List<DoActivity> CompletedActivities { get; } = [];

    public IStateChartEvent? CurrentlyRunningTrigger { get; set; }

    /// <summary>Whether a completion has moved the run, so that more may be complete now.</summary>
    public bool CompletionDone { get; set; }

    /// <summary>Whether a final vertex of the top level was reached.</summary>
    public bool Finished { get; private set; }

    /// <summary>Whether the run was broken off: no state is left properly any more.</summary>
    public bool Terminated { get; private set; }

    public bool HasEnded => Finished || Terminated;

    /// <summary>Lets every active vertex take one transition, the latest to become active first. False when none did.</summary>
    public bool ExecuteTrigger(IStateChartEvent trigger)
    {
        TransitionEventEffectsToBePerformed.Clear();
        StatesToBeExited.Clear();
        TransitionsToBePerformed.Clear();
        StatesToBeEntered.Clear();
        StatesToBeExecutedWithDoActivity.Clear();

        // Transitions change the active vertices while these are asked; a copy makes sure that each is asked once.
        vertexesToAsk.Clear();
        vertexesToAsk.AddRange(currentlyActiveVertexes);
        var anyTaken = false;
        for (var i = vertexesToAsk.Count - 1; i >= 0; i--)
        {
            anyTaken |= ExecuteTrigger(config[vertexesToAsk[i]], trigger);
        }

        return anyTaken;
    }

    /// <summary>Makes a vertex the next to be entered, with the states around it and the initial vertex inside it.</summary>
    public void PrepareEntry(VertexId target)
    {
        var vertex = config[target];
        Activate(target);

        // A choice decides first: the states around it are entered with the vertex that it leads to, or not at all.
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

    /// <summary>Enters what was prepared, an outer state before those inside it.</summary>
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

    /// <summary>Ends whatever is still under way, without leaving it.</summary>
    public void Stop()
    {
        while (currentlyActiveVertexes is [.., var vertex])
        {
            Deactivate(vertex);
            AbortActivity(vertex);
        }
    }

    /// <summary>Completes the state of an activity; false when it has been left since.</summary>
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

                // Nobody has been here yet: the state begins as it always does.
                case VertexType.ShallowHistory or VertexType.DeepHistory:
                    Move(vertex.Id, vertex.Parent, isCompletion);
                    return true;
            }
        }

        return anyTaken;
    }

    /// <summary>Where the state around a history vertex was left; with deep history, down to the innermost state.</summary>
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

    /// <summary>Lets a state wait at a join, or takes all who wait there along when it is the last.</summary>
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

        // Innermost first, up to the state that holds both ends. That is the source itself when the target lies inside it.
        LeaveDescendants(source);
        for (var left = source; left.IsValid && !config.ContainsAncestor(target, left); left = config[left].Parent)
        {
            // After a fork others are active beside the source.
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
        // What an inner transition of this step prepared, or what still waits to move on, was never entered: it just goes.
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
