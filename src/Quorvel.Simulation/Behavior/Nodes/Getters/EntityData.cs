using Quorvel.Core;

namespace Quorvel.Simulation;

public enum EntityDataSource
{
    /// <summary>The entity that the behaviour acts on behalf of.</summary>
    Behavior = 0,

    Entity = 1,
}

/// <summary>Outputs the data of an entity, such as its target or the flags of a monster.</summary>
public sealed class EntityDataDefinition : Definition
{
    public EntityType EntityType { get; init; } = EntityType.Any;
    public EntityDataSource Source { get; init; }

    internal override Node CreateNode() => new EntityDataNode(this);
}

sealed class EntityDataNode(EntityDataDefinition definition)
    : Node(PortId.EntityData, PortId.TargetPosition, PortId.PathId),
        IValueProvider<EntityData?>, IValueProvider<Fix64>, IValueProvider<byte>
{
    readonly Input<IEntity?> entity = new(PortId.Entity);

    public override Input[] Inputs => [entity];

    public override IValueProvider GetOutput(PortId port) => port switch
    {
        PortId.EntityId => new Member<EntityId>(this, data => ((AttackEntityData)data).EntityId),
        PortId.TargetEntityId => new Member<EntityId>(this, data => ((AttackEntityData)data).TargetEntityId),
        PortId.RespawnOnEnemy => new Member<bool>(this, data => ((MonsterEntityData)data).RespawnOnEnemy),
        PortId.ManaOnDeath => new Member<bool>(this, data => ((MonsterEntityData)data).ManaOnDeath),
        _ => base.GetOutput(port),
    };

    public EntityData? GetValue(BehaviorTickData context) =>
        definition.Source == EntityDataSource.Entity ? entity.ReadOrOwn(context).GetEntityData() : context.EntityData;

    Fix64 IValueProvider<Fix64>.GetValue(BehaviorTickData context) => GetAimedAt(context, nameof(Fix64))?.TargetPosition ?? -1;

    byte IValueProvider<byte>.GetValue(BehaviorTickData context) => GetAimedAt(context, "byte")?.PathId ?? 0;

    AttackEntityData? GetAimedAt(BehaviorTickData context, string type)
    {
        if (definition.EntityType == EntityType.Projectile)
            return (AttackEntityData)GetExisting(context);

        CoreLogger.Error(LoggerSimulation.Simulation_General, $"IReadOnlyValue<{type}> is not implemented for {definition.EntityType}.");
        return null;
    }

    EntityData GetExisting(BehaviorTickData context) =>
        GetValue(context) ?? throw new InvalidOperationException("The behaviour does not act for an entity.");

    sealed class Member<T>(EntityDataNode node, Func<EntityData, T> read) : IValueProvider<T>
    {
        public T GetValue(BehaviorTickData context) => read(node.GetExisting(context));
    }
}
