using Quorvel.Core;

namespace Quorvel.Simulation;

public interface IReadOnlyUnitEntity : IReadOnlyEntity
{
    UnitPosition Position { get; }
    int MergeRank { get; }
    int ManaPowerUp { get; }
    int CardLevel { get; }
    bool WasMerged { get; }
    ChangeContext ChangeContext { get; }

    /// <summary>Attacks per second; 0 for a unit that does not attack.</summary>
    Fix64 AttackSpeed { get; }

    AttackState AttackState { get; }
    uint LastAttackTick { get; }
    EntityId AttackTarget { get; }

    /// <summary>The targeted position on a path, or −1 if there is none.</summary>
    Fix64 AttackPosition { get; }

    byte AttackPathId { get; }
}

/// <summary>A unit on a player's board. Its merge rank, card level and slot never change: a merge creates a new unit.</summary>
public sealed class UnitEntity : Entity<UnitEntityData>, IReadOnlyUnitEntity
{
    [Transient]
    readonly AttackDamageModifierComponent attackDamage;

    [Transient]
    readonly CriticalHitChanceComponent criticalHitChance;

    [Transient]
    readonly CriticalHitFactorComponent criticalHitFactor;

    public UnitEntity(UnitEntityData unitEntityData, string behaviorId, BehaviorList behaviors, Fix64 baseAttackSpeed) : base(unitEntityData)
    {
        AddBehaviors(behaviorId, behaviors);
        SetBehaviorEntityData(unitEntityData);

        AddComponent(new UnitStatusComponent());
        if (baseAttackSpeed != Fix64.Zero)
            AddComponent(new AttackSpeedComponent(baseAttackSpeed));
        AddComponent(attackDamage = new AttackDamageModifierComponent());
        AddComponent(new DamageOverTimeComponent());
        AddComponent(criticalHitChance = new CriticalHitChanceComponent(unitEntityData.CriticalHitChance));
        AddComponent(criticalHitFactor = new CriticalHitFactorComponent(unitEntityData.CriticalHitFactor));
    }

    UnitEntity(UnitEntity source) : base(source)
    {
        attackDamage = GetComponent<AttackDamageModifierComponent>()!;
        criticalHitChance = GetComponent<CriticalHitChanceComponent>()!;
        criticalHitFactor = GetComponent<CriticalHitFactorComponent>()!;
    }

    public override EntityType EntityType => EntityType.Unit;

    public UnitPosition Position => Data.Position;
    public int MergeRank => Data.MergeRank;
    public int CardLevel => Data.CardLevel;
    public bool WasMerged => Data.ChangeContext.WasMerged;
    public Fix64 RelativeAttackDamageModifier => Data.RelativeAttackDamageModifier;
    public Fix64 AbsoluteAttackDamageModifier => Data.AbsoluteAttackDamageModifier;
    public Fix64 AttackSpeed => GetComponent<AttackSpeedComponent>()?.Value ?? Fix64.Zero;

    public int ManaPowerUp
    {
        get => Data.ManaPowerUp;
        set => Data.ManaPowerUp = value;
    }

    public ChangeContext ChangeContext
    {
        get => Data.ChangeContext;
        set => Data.ChangeContext = value;
    }

    public AttackState AttackState
    {
        get => Data.AttackState;
        set => Data.AttackState = value;
    }

    public uint LastAttackTick
    {
        get => Data.LastAttackTick;
        set => Data.LastAttackTick = value;
    }

    public EntityId AttackTarget
    {
        get => Data.TargetEntityId;
        set => Data.TargetEntityId = value;
    }

    public Fix64 AttackPosition
    {
        get => Data.TargetPosition;
        set => Data.TargetPosition = value;
    }

    public byte AttackPathId
    {
        get => Data.PathId;
        set => Data.PathId = value;
    }

    public override void ApplyModifiers(SimulationFrame frame)
    {
        base.ApplyModifiers(frame);
        UpdateBehaviorEntityData();
    }

    /// <summary>Takes effect immediately instead of at the next recomputation.</summary>
    public void UpdateManaPowerUp(int level)
    {
        Data.ManaPowerUp = level;
        UpdateBehaviorEntityData();
    }

    /// <summary>Copies the unit's current values to its data, and passes the data to the behaviours that act on behalf of this unit.</summary>
    public void UpdateBehaviorEntityData()
    {
        Data.CriticalHitChance = criticalHitChance.Value;
        Data.CriticalHitFactor = criticalHitFactor.Value;
        Data.RelativeAttackDamageModifier = attackDamage.RelativeModifier;
        Data.AbsoluteAttackDamageModifier = attackDamage.AbsoluteModifier;
        UpdateUnitEntityData(Data);
    }

    public override IEntity Copy() => new UnitEntity(this);
}
