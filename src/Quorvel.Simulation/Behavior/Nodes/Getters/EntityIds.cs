namespace Quorvel.Simulation;

/// <summary>The id of an entity; the invalid one when there is no entity.</summary>
public sealed class GetEntityIdDefinition : Definition
{
    internal override Node CreateNode() => new GetEntityIdNode();
}

sealed class GetEntityIdNode() : ValueNode<EntityId>(PortId.EntityId)
{
    readonly Input<IEntity?> entity = new(PortId.Entity);

    public override Input[] Inputs => [entity];

    public override EntityId GetValue(BehaviorTickData context) => entity.Read(context)?.EntityId ?? EntityId.Invalid;
}

public sealed class GetEntityIdsDefinition : Definition
{
    internal override Node CreateNode() => new GetEntityIdsNode();
}

sealed class GetEntityIdsNode() : ValueNode<List<EntityId>>(PortId.EntityIds)
{
    readonly Input<List<IEntity>> entities = new(PortId.Entities);

    public override Input[] Inputs => [entities];

    // A list of its own: ids are what graphs keep in variables, beyond the tick.
    public override List<EntityId> GetValue(BehaviorTickData context) => entities.Read(context).ConvertAll(entity => entity.EntityId);
}

/// <summary>Those of the ids that still belong to somebody.</summary>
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
