namespace Quorvel.Simulation;

public enum EntitySource
{
    /// <summary>The linked id.</summary>
    EntityId = 0,

    /// <summary>The shooter of the projectile that the behaviour acts on behalf of.</summary>
    EntityDataSourceId = 1,

    /// <summary>The target of the attacker that the behaviour acts on behalf of.</summary>
    EntityDataTargetId = 2,
}

/// <summary>The entity with an id, or none if it no longer exists.</summary>
public sealed class GetEntityDefinition : Definition
{
    public EntityType EntityType { get; init; } = EntityType.Any;
    public EntitySource EntitySource { get; init; }

    internal override Node CreateNode() => new GetEntityNode(this);
}

sealed class GetEntityNode(GetEntityDefinition definition)
    : Node(PortId.Entity, PortId.Entities), IValueProvider<IEntity?>, IValueProvider<List<IEntity>>
{
    readonly Input<EntityId> entityId = new(PortId.EntityId);

    public override Input[] Inputs => [entityId];

    public IEntity? GetValue(BehaviorTickData context) => context.State.GetEntity(GetId(context), definition.EntityType);

    List<IEntity> IValueProvider<List<IEntity>>.GetValue(BehaviorTickData context)
    {
        var entities = context.RentList();
        if (GetValue(context) is { } entity)
            entities.Add(entity);
        return entities;
    }

    EntityId GetId(BehaviorTickData context)
    {
        switch (definition.EntitySource)
        {
            case EntitySource.EntityDataSourceId:
                var shot = context.EntityData
                    ?? throw new InvalidOperationException("Can't retrieve source-entity id. Only projectiles know a source-entity-id");
                return ((ProjectileEntityData)shot).SourceEntityId;

            case EntitySource.EntityDataTargetId:
                var attacker = context.EntityData
                    ?? throw new InvalidOperationException(
                        "Can't retrieve target-entity id. Only attacking entities related to attacks know the target entity id.");
                return ((AttackEntityData)attacker).TargetEntityId;

            default:
                return entityId.IsLinked
                    ? entityId.Read(context)
                    : throw new InvalidOperationException("Can't retrieve entity. EntityId port is not connected.");
        }
    }
}
