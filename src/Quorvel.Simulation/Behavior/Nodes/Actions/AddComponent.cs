using Quorvel.Core;

namespace Quorvel.Simulation;

public enum ComponentType
{
    AttackSpeed = 0,
}

/// <summary>Gives an attack speed to an entity that was created without one.</summary>
public sealed class AddComponentDefinition : Definition
{
    public ComponentType ComponentType { get; init; }

    internal override Node CreateNode() => new AddComponentNode(ComponentType);
}

sealed class AddComponentNode(ComponentType componentType) : ActionNode
{
    readonly Input<IEntity?> entity = new(PortId.Entity);
    readonly Input<Fix64> value = new(PortId.Value);

    public override Input[] Inputs => [entity, value];

    protected override void Act(BehaviorTickData context)
    {
        if (componentType == ComponentType.AttackSpeed)
            entity.ReadOrOwn(context).AddComponent(new AttackSpeedComponent(value.Read(context)));
    }
}
