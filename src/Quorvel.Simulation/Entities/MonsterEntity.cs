using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>An entity on a path.</summary>
public interface IReadOnlyPathEntity : IReadOnlyEntity
{
    /// <summary>From 0 at the start of the path to 1 at its end.</summary>
    Fix64 Position { get; }

    byte PathId { get; }

    /// <summary>The position at the start of the tick, or 0 in the tick that created the entity.</summary>
    Fix64 PositionAtFrameStart { get; }
}

public interface IReadOnlyMonsterEntity : IReadOnlyPathEntity
{
    IReadOnlyValueComponent<Fix64> Health { get; }
    Fix64 BaseHealth { get; }

    /// <summary>The fraction of the path that it covers per tick.</summary>
    Fix64 MoveSpeed { get; }

    bool IsBoss { get; }
    bool IsMiniBoss { get; }
}

/// <summary>A monster's data. Its behaviour graph decides what the flags do.</summary>
public sealed class MonsterEntityData : EntityData
{
    public MonsterEntityData(EntityId entityId, uint createdAt, string definitionId, bool respawnOnEnemy, bool manaOnDeath)
        : base(entityId, createdAt, definitionId, false)
    {
        RespawnOnEnemy = respawnOnEnemy;
        ManaOnDeath = manaOnDeath;
    }

    MonsterEntityData(MonsterEntityData source) : base(source)
    {
        RespawnOnEnemy = source.RespawnOnEnemy;
        ManaOnDeath = source.ManaOnDeath;
    }

    public bool RespawnOnEnemy { get; }
    public bool ManaOnDeath { get; }

    public override EntityData Copy() => new MonsterEntityData(this);
}

public sealed class MonsterEntity : Entity<MonsterEntityData>, IReadOnlyMonsterEntity
{
    [Transient]
    readonly SpeedComponent speed;

    [Transient]
    readonly HealthComponent health;

    [Transient]
    readonly RelativePositionComponent position;

    public MonsterEntity(
        MonsterEntityData entityData,
        uint originalWave,
        string behaviorId,
        BehaviorList behaviors,
        Fix64 position,
        byte pathId,
        int health,
        Fix64 speed,
        MonsterCategory category) : base(entityData)
    {
        AddBehaviors(behaviorId, behaviors);
        SetBehaviorEntityData(entityData);
        PathId = pathId;
        Category = category;
        OriginalWave = originalWave;

        BeginWith(
            this.speed = new SpeedComponent(speed),
            this.health = new HealthComponent(health),
            this.position = new RelativePositionComponent(position),
            new DamageOverTimeComponent());
    }

    MonsterEntity(MonsterEntity source) : base(source)
    {
        PathId = source.PathId;
        Category = source.Category;
        OriginalWave = source.OriginalWave;
        speed = GetComponent<SpeedComponent>()!;
        health = GetComponent<HealthComponent>()!;
        position = GetComponent<RelativePositionComponent>()!;
    }

    public override EntityType EntityType => EntityType.Monster;

    public MonsterCategory Category { get; }
    public byte PathId { get; }

    /// <summary>The wave that spawned it. It may survive into later waves.</summary>
    public uint OriginalWave { get; }

    public Fix64 Position => position.Value;
    public Fix64 PositionAtFrameStart => position.FrameStartValue;
    public HealthComponent Health => health;
    IReadOnlyValueComponent<Fix64> IReadOnlyMonsterEntity.Health => health;
    public Fix64 BaseHealth => health.BaseValue;
    public Fix64 MoveSpeed => speed.Value;
    public bool IsBoss => Category == MonsterCategory.Boss;
    public bool IsMiniBoss => Category == MonsterCategory.MiniBoss;

    public override void ApplyModifiers(SimulationFrame frame)
    {
        base.ApplyModifiers(frame);
        position.Value += speed.Value;
    }

    public override IEntity Copy() => new MonsterEntity(this);
}
