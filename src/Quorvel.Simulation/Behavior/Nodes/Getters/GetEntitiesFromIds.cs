namespace Quorvel.Simulation;

/// <summary>The entities with the linked ids, except those that no longer exist.</summary>
public sealed class GetEntitiesFromIdsDefinition : Definition
{
    internal override Node CreateNode() => new GetEntitiesFromIdsNode();
}

sealed class GetEntitiesFromIdsNode() : ValueNode<List<IEntity>>(PortId.Entities)
{
    readonly Input<List<EntityId>> entityIds = new(PortId.EntityIds);

    public override Input[] Inputs => [entityIds];

    public override List<IEntity> GetValue(BehaviorTickData context) => context.GetEntities(entityIds.Read(context));
}
