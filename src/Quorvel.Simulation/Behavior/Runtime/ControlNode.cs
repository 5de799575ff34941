namespace Quorvel.Simulation;

/// <summary>
/// A node that acts when control reaches it and then hands control on, within the same tick. Only nodes that ask for it run again in
/// the next tick.
/// </summary>
abstract class ControlNode(params PortId[] outputs) : Node(outputs)
{
    /// <summary>In the order of their links. A node that is linked twice runs twice.</summary>
    public List<ControlNode> Targets { get; } = [];

    protected abstract void Tick(BehaviorTickData context);

    /// <summary>False when no control leaves through the port.</summary>
    public virtual bool LinkControl(PortId port, ControlNode target)
    {
        if (port != PortId.Control)
            return false;

        Targets.Add(target);
        return true;
    }

    public void Run(BehaviorTickData context)
    {
        try
        {
            context.Stack.Enter();
            Tick(context);
            context.Stack.Leave();
        }
        // The innermost node knows best: what it already explained passes on as it is.
        catch (Exception exception) when (exception is not BehaviorException)
        {
            throw new BehaviorException($"Behavior {context.Behavior.Id}, {this}: {exception.Message}", exception);
        }
    }

    protected void TickSelfNextFrame(BehaviorTickData context) => context.Stack.RunNextTick(this);

    protected void TickTargets(BehaviorTickData context) => TickTargets(context, Targets);

    protected static void TickTargets(BehaviorTickData context, List<ControlNode> targets)
    {
        foreach (var target in targets)
            target.Run(context);
    }

    /// <summary>Runs the targets for what they do now: none of them stays active.</summary>
    protected static void TickTargetsOnce(BehaviorTickData context, List<ControlNode> targets)
    {
        var start = context.Stack.Open();
        TickTargets(context, targets);
        context.Stack.Close(start);
    }
}

/// <summary>Does its work at once and hands control on.</summary>
abstract class ActionNode(params PortId[] outputs) : ControlNode(outputs)
{
    protected abstract void Act(BehaviorTickData context);

    protected sealed override void Tick(BehaviorTickData context)
    {
        Act(context);
        TickTargets(context);
    }
}
