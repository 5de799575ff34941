namespace Quorvel.Simulation;

public sealed class GetCurrentTickDefinition : Definition
{
    internal override Node CreateNode() => new GetCurrentTickNode();
}

sealed class GetCurrentTickNode() : ValueNode<uint>(PortId.CurrentTick)
{
    public override uint GetValue(BehaviorTickData context) => context.Tick;
}
