namespace Quorvel.Simulation;

public sealed class IsPvEDefinition : Definition
{
    internal override Node CreateNode() => new IsPvENode();
}

sealed class IsPvENode() : ValueNode<bool>(PortId.Bool)
{
    public override bool GetValue(BehaviorTickData context) => context.BattleDataProvider.IsPveBattle();
}
