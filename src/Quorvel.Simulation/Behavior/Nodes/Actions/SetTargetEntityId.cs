namespace Quorvel.Simulation;

/// <summary>Changes the target of the entity that the behaviour acts on behalf of.</summary>
public sealed class SetTargetEntityIdDefinition : Definition
{
    internal override Node CreateNode() => new SetTargetEntityIdNode();
}

sealed class SetTargetEntityIdNode : ActionNode
{
    readonly Input<IEntity?> entity = new(PortId.Entity);
    readonly Input<EntityId> entityId = new(PortId.EntityId);

    public override Input[] Inputs => [entity, entityId];

    protected override void Act(BehaviorTickData context)
    {
        var attacker = (AttackEntityData?)context.EntityData
            ?? throw new InvalidOperationException("Can only set a target entity on entities that have AttackEntityData.");
        if (entity.IsLinked)
            attacker.TargetEntityId = entity.Read(context)?.EntityId ?? EntityId.Invalid;
        else if (entityId.IsLinked)
            attacker.TargetEntityId = entityId.Read(context);
    }
}
