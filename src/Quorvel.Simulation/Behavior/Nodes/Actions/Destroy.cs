namespace Quorvel.Simulation;

/// <summary>Takes an entity out of the battle; what its graphs do at its end begins.</summary>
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

        // A battle cannot go on without one of its players, so a spell that ends this way only ends.
        if (!context.State.DoesEntityExist(id, EntityType.Player))
            context.State.RemoveEntity(id, EntityType.Any);
    }
}
