using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The sum of an entity's modifiers with a tag, limited to a group if linked.</summary>
public sealed class GetModifierDefinition : Definition
{
    public Target Target { get; init; } = Target.Other;
    public ModifierTag ModifierTag { get; init; }

    internal override Node CreateNode() => new GetModifierNode(this);
}

sealed class GetModifierNode(GetModifierDefinition definition) : ValueNode<Fix64>(PortId.Value)
{
    readonly Input<IEntity?> entity = new(PortId.Entity);
    readonly Input<string?> group = new(PortId.Group);

    public override Input[] Inputs => [entity, group];

    public override Fix64 GetValue(BehaviorTickData context)
    {
        var holder = definition.Target == Target.Self ? context.OwnEntity : entity.ReadExisting(context);
        return holder.GetModifierValue(definition.ModifierTag, group.Read(context, null));
    }
}
