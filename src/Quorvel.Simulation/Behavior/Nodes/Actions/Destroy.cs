namespace Quorvel.Simulation;

/// <summary>Removes an entity from the battle, which starts its destroy behaviours.</summary>
public sealed class DestroyDefinition : Definition
{
    public Target Target { get; init; }

    internal override Node CreateNode() => new DestroyNode();
}

sealed class DestroyNode : ActionNode
{
    readonly Input<EntityId> entityId = new(PortId.EntityId);

    public override Input[] Inputs => [entityId];

    protected override void Act(BehaviorTickData context)
    {
        var id = entityId.Read(context, context.OwnEntityId);

        // Players must stay in the battle, so in graphs that run on players, such as spells, this node does nothing.
        if (!context.State.DoesEntityExist(id, EntityType.Player))
            context.State.RemoveEntity(id, EntityType.Any);
    }
}
