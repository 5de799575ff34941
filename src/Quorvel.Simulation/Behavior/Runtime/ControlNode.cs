namespace Quorvel.Simulation;

/// <summary>A node that runs when control reaches it and then passes control on within the same tick. It only runs again in the next tick if it requests it.</summary>
abstract class ControlNode(params PortId[] outputs) : Node(outputs)
{
    /// <summary>In the order of the links. A node that is linked twice runs twice.</summary>
    public List<ControlNode> Targets { get; } = [];

    protected abstract void Tick(BehaviorTickData context);

    /// <summary>False if the port does not pass on control.</summary>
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
        // Exceptions that an inner node has already wrapped are passed on unchanged.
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

    /// <summary>Runs the targets. None of them stays active for the next tick.</summary>
    protected static void TickTargetsOnce(BehaviorTickData context, List<ControlNode> targets)
    {
        var start = context.Stack.Open();
        TickTargets(context, targets);
        context.Stack.Close(start);
    }
}

/// <summary>Acts immediately and passes control on.</summary>
abstract class ActionNode(params PortId[] outputs) : ControlNode(outputs)
{
    protected abstract void Act(BehaviorTickData context);

    protected sealed override void Tick(BehaviorTickData context)
    {
        Act(context);
        TickTargets(context);
    }
}
