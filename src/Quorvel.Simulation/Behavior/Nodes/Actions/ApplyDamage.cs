using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Damages entities. Only units can deal critical hits and are credited with their damage. Shields only absorb damage that does not come from units.</summary>
public sealed class ApplyDamageDefinition : Definition
{
    public DamageType DamageType { get; init; }

    internal override Node CreateNode() => new ApplyDamageNode(DamageType);
}

sealed class ApplyDamageNode(DamageType damageType) : ActionNode
{
    const string ShieldGroup = "shield";

    readonly Input<Fix64> damage = new(PortId.Damage);
    readonly TargetInputs targets = new();

    public override Input[] Inputs => [damage, .. targets.Inputs];

    protected override void Act(BehaviorTickData context)
    {
        var amount = damage.Read(context);
        foreach (var target in targets.Read(context))
        {
            if (context.EntityData is UnitEntityData unit)
                ApplyUnitDamage(context, unit, target, amount);
            else if (!CheatStates.UnlimitedHearts || target is not PlayerEntity)
                ApplyOtherDamage(context, target, amount);
        }
    }

    void ApplyUnitDamage(BehaviorTickData context, UnitEntityData unit, IEntity target, Fix64 amount)
    {
        // The random number depends on the target and the tick: within a tick, all hits of a player's units on the same target share it.
        var roll = context.RandomProvider.GetFix64(context.OwnPlayerId, target.EntityId, context.Tick);
        var isCritical = roll <= unit.CriticalHitChance;
        var dealt = Deal(context, target, isCritical ? amount * unit.CriticalHitFactor : amount, isCritical);
        context.State.BattleStats.GetStatsForPlayer(context.OwnPlayerId).AddDamage(unit.DefinitionId, target.DefinitionId, dealt);
    }

    void ApplyOtherDamage(BehaviorTickData context, IEntity target, Fix64 amount)
    {
        if (target.GetComponent<ShieldComponent>() is not { } shield || shield.Value <= Fix64.Zero)
        {
            Deal(context, target, amount, false);
            return;
        }

        // Added directly to the shield component, because the entity would also add it to the health component. Takes effect immediately, so
        // that the shield cannot absorb another hit of this tick with the same strength.
        var absorbed = Fix64.Min(amount, shield.Value);
        shield.AddModifierIfApplicable(new ValueModifier<Fix64>(
            context.Tick, GetSource(context), ModifierTag.Damage, ShieldGroup, absorbed, null, false));
        shield.ApplyModifiers(context.Frame);
        if (amount > absorbed)
            Hit(context, target, Fix64.Round(amount - absorbed), false);
    }

    Fix64 Deal(BehaviorTickData context, IEntity target, Fix64 amount, bool isCritical)
    {
        var dealt = Fix64.Round(amount);
        if (target is MonsterEntity monster)
            dealt = WeakenBot(context, monster, dealt);
        Hit(context, target, dealt, isCritical);
        return dealt;
    }

    // Added directly to the health component, because immunities do not apply to damage.
    void Hit(BehaviorTickData context, IEntity target, Fix64 amount, bool isCritical)
    {
        target.GetComponent<HealthComponent>()?.AddModifierIfApplicable(
            new DamageValueModifier(context.Tick, GetSource(context), ModifierTag.Damage, amount, isCritical, damageType));
        if (target is PlayerEntity player)
            context.State.BattleStats.GetStatsForPlayer(player.OwnerId).LatestIntruder = (context.EntityData as MonsterEntityData)?.DefinitionId;
    }

    // Graphs of power-ups, abilities and frenzy mode act on behalf of no entity.
    static EntityId GetSource(BehaviorTickData context) => context.EntityData?.EntityId ?? EntityId.Invalid;

    /// <summary>Reduces the damage that a bot low on the ladder deals to monsters on its own board.</summary>
    static Fix64 WeakenBot(BehaviorTickData context, MonsterEntity monster, Fix64 amount)
    {
        if (monster.OwnerId != context.OwnPlayerId
            || context.BattleDataProvider.GetMatchContext().GetPlayer(context.OwnPlayerId) is not { IsBot: true } bot)
            return amount;

        var trophies = (Fix64)(float)bot.LadderProgress;
        var threshold = GlobalBotConfig.BotDamageReductionTrophiesThreshold;
        if (trophies >= threshold)
            return amount;

        var factor = GlobalBotConfig.BotDamageBaseFactor + (GlobalBotConfig.BotDamageTrophyFactor * trophies / threshold);
        return Fix64.Floor(amount * factor);
    }
}
