using Quorvel.Core;

namespace Quorvel.Simulation;

public interface IReadOnlyProjectileEntity : IReadOnlyEntity
{
    AttackTargetType AttackTargetType { get; }
    EntityId SourceEntityId { get; }
    EntityId TargetEntityId { get; }

    /// <summary>The targeted position on a path.</summary>
    Fix64 TargetPosition { get; }

    /// <summary>The completed fraction of its flight, from 0 to 1.</summary>
    Fix64 Position { get; }
}

/// <summary>A projectile's data: its shooter and its target.</summary>
public sealed class ProjectileEntityData : AttackEntityData
{
    public ProjectileEntityData(
        EntityId entityId,
        uint createdAt,
        string definitionId,
        AttackTargetType attackTargetType,
        EntityId sourceEntityId,
        EntityId targetEntityId,
        Fix64 targetPosition,
        byte pathId) : base(entityId, createdAt, definitionId)
    {
        AttackTargetType = attackTargetType;
        SourceEntityId = sourceEntityId;
        TargetEntityId = targetEntityId;
        TargetPosition = targetPosition;
        PathId = pathId;
    }

    ProjectileEntityData(ProjectileEntityData source) : base(source) => SourceEntityId = source.SourceEntityId;

    public EntityId SourceEntityId { get; }

    public override EntityData Copy() => new ProjectileEntityData(this);
}

/// <summary>A projectile in flight. Its behaviours act on behalf of the shooter with a copy of its data from the time of the shot, which determines the damage.</summary>
public sealed class ProjectileEntity : Entity<ProjectileEntityData>, IReadOnlyProjectileEntity
{
    public ProjectileEntity(ProjectileEntityData entityData, string behaviorId, BehaviorList behaviors, Fix64 speed) : base(entityData)
    {
        AddBehaviors(behaviorId, behaviors);
        BeginWith(new SpeedComponent(speed), new RelativePositionComponent(Fix64.Zero));
    }

    ProjectileEntity(ProjectileEntity source) : base(source)
    {
    }

    public override EntityType EntityType => EntityType.Projectile;

    public AttackTargetType AttackTargetType => Data.AttackTargetType;
    public EntityId SourceEntityId => Data.SourceEntityId;
    public EntityId TargetEntityId => Data.TargetEntityId;
    public Fix64 TargetPosition => Data.TargetPosition;
    public Fix64 Position => GetComponent<RelativePositionComponent>()!.Value;

    public override void ApplyModifiers(SimulationFrame frame)
    {
        base.ApplyModifiers(frame);
        GetComponent<RelativePositionComponent>()!.Value += GetComponent<SpeedComponent>()!.Value;
    }

    public override void Destroy(BattleStats battleStats)
    {
        base.Destroy(battleStats);
        battleStats.ProjectileStats.UpdateStats(this);
    }

    public override IEntity Copy() => new ProjectileEntity(this);
}
