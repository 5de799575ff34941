namespace Quorvel.Simulation;

public sealed class HasModifierDefinition : Definition
{
    public ModifierTag ModifierTag { get; init; }

    internal override Node CreateNode() => new HasModifierNode(ModifierTag);
}

sealed class HasModifierNode(ModifierTag tag) : ValueNode<bool>(PortId.Bool)
{
    readonly Input<IEntity?> entity = new(PortId.Entity);
    readonly Input<string?> group = new(PortId.Group);

    public override Input[] Inputs => [entity, group];

    public override bool GetValue(BehaviorTickData context) =>
        entity.ReadOrOwn(context).HasModifier(tag, group.Read(context, null));
}
