namespace Quorvel.Simulation;

/// <summary>The entity that the graph runs on.</summary>
public sealed class SelfEntityDefinition : Definition
{
    internal override Node CreateNode() => new SelfEntityNode();
}

sealed class SelfEntityNode() : ValueNode<IEntity>(PortId.Entity)
{
    public override IEntity GetValue(BehaviorTickData context) => context.OwnEntity;
}
