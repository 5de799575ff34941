using System.Diagnostics.CodeAnalysis;
using Quorvel.Core;

namespace Quorvel.Simulation;

public enum AttackState : byte
{
    Attacking = 0,
    Waiting = 1,
}

/// <summary>A unit's data. Projectiles use a copy from the time of the shot, which determines their damage.</summary>
public sealed class UnitEntityData : AttackEntityData
{
    public UnitEntityData(
        EntityId entityId,
        uint createdAt,
        string definitionId,
        UnitPosition position,
        int mergeRank,
        int manaPowerUp,
        int cardLevel,
        ChangeContext? changeContext,
        Fix64 criticalHitChance,
        Fix64 criticalHitFactor) : base(entityId, createdAt, definitionId)
    {
        Position = position;
        MergeRank = mergeRank;
        ManaPowerUp = manaPowerUp;
        CardLevel = cardLevel;
        ChangeContext = changeContext ?? ChangeContext.Default;
        CriticalHitChance = criticalHitChance;
        CriticalHitFactor = criticalHitFactor;
        TargetPosition = -1;
    }

    UnitEntityData(UnitEntityData source) : base(source) => TakeNumbers(source);

    /// <summary>The board slot.</summary>
    public UnitPosition Position { get; private set; }

    /// <summary>1 for a unit that was never merged.</summary>
    public int MergeRank { get; private set; }

    /// <summary>The mana power-up level that determines the unit's values.</summary>
    public int ManaPowerUp { get; set; }

    public int CardLevel { get; private set; }
    public ChangeContext ChangeContext { get; set; }
    public AttackState AttackState { get; set; } = AttackState.Waiting;
    public uint LastAttackTick { get; set; }

    // Copied from the components after every recomputation.
    public Fix64 RelativeAttackDamageModifier { get; internal set; } = Fix64.One;
    public Fix64 AbsoluteAttackDamageModifier { get; internal set; }
    public Fix64 CriticalHitChance { get; internal set; }
    public Fix64 CriticalHitFactor { get; internal set; }

    public override EntityData Copy() => new UnitEntityData(this);

    internal override EntityData CopyOver(EntityData? old)
    {
        if (old is not UnitEntityData unit)
            return Copy();

        unit.Take(this);
        unit.TakeAim(this);
        unit.TakeNumbers(this);
        return unit;
    }

    [MemberNotNull(nameof(Position), nameof(ChangeContext))]
    void TakeNumbers(UnitEntityData source)
    {
        Position = source.Position;
        MergeRank = source.MergeRank;
        ManaPowerUp = source.ManaPowerUp;
        CardLevel = source.CardLevel;
        ChangeContext = source.ChangeContext;
        AttackState = source.AttackState;
        LastAttackTick = source.LastAttackTick;
        RelativeAttackDamageModifier = source.RelativeAttackDamageModifier;
        AbsoluteAttackDamageModifier = source.AbsoluteAttackDamageModifier;
        CriticalHitChance = source.CriticalHitChance;
        CriticalHitFactor = source.CriticalHitFactor;
    }
}
