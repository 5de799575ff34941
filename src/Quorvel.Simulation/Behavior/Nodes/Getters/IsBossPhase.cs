namespace Quorvel.Simulation;

public sealed class IsBossPhaseDefinition : Definition
{
    internal override Node CreateNode() => new IsBossPhaseNode();
}

sealed class IsBossPhaseNode() : ValueNode<bool>(PortId.Bool)
{
    public override bool GetValue(BehaviorTickData context) => context.State.IsBossPhaseActive();
}
