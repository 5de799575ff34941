namespace Quorvel.Simulation;

public sealed class IfConditionDefinition : Definition
{
    internal override Node CreateNode() => new IfConditionNode();
}

sealed class IfConditionNode : BranchNode
{
    readonly Input<bool> condition = new(PortId.Bool);

    public override Input[] Inputs => [condition];

    protected override bool Decide(BehaviorTickData context) => condition.Read(context);
}

/// <summary>Passes control on through one of two ports.</summary>
abstract class BranchNode : ControlNode
{
    readonly List<ControlNode> targetsFalse = [];

    public sealed override bool LinkControl(PortId port, ControlNode target)
    {
        if (port != PortId.ControlFalse)
            return base.LinkControl(port, target);

        targetsFalse.Add(target);
        return true;
    }

    protected abstract bool Decide(BehaviorTickData context);

    protected sealed override void Tick(BehaviorTickData context) => TickTargets(context, Decide(context) ? Targets : targetsFalse);
}
