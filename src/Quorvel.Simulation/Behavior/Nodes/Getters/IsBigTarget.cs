namespace Quorvel.Simulation;

/// <summary>Whether a monster is a boss or a mini boss.</summary>
public sealed class IsBigTargetDefinition : Definition
{
    internal override Node CreateNode() => new IsBigTargetNode();
}

sealed class IsBigTargetNode() : ValueNode<bool>(PortId.Bool)
{
    readonly Input<IEntity?> entity = new(PortId.Entity);

    public override Input[] Inputs => [entity];

    public override bool GetValue(BehaviorTickData context) =>
        (MonsterEntity)entity.ReadExisting(context) is { IsBoss: true } or { IsMiniBoss: true };
}
