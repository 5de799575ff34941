namespace Quorvel.Simulation;

public sealed class HasBehaviorDefinition : Definition
{
    internal override Node CreateNode() => new HasBehaviorNode();
}

sealed class HasBehaviorNode() : ValueNode<bool>(PortId.Bool)
{
    readonly Input<IEntity?> entity = new(PortId.Entity);
    readonly Input<string> behaviorId = new(PortId.BehaviorId);

    public override Input[] Inputs => [entity, behaviorId];

    public override bool GetValue(BehaviorTickData context) => entity.ReadExisting(context).HasBehavior(behaviorId.Read(context));
}
