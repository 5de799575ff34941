using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>
/// Controls when a unit attacks and, if it attacks monsters, its targets. The linked nodes carry out the attack and must lead back to this
/// node for the next one.
/// </summary>
public sealed class AttackDefinition : Definition
{
    public AttackTargetType TargetType { get; init; }

    internal override Node CreateNode() => TargetType switch
    {
        AttackTargetType.Entity => new AttackEntitiesNode(),
        AttackTargetType.PathPosition => new AttackPathPositionNode(),
        _ => throw new NotSupportedException($"Cannot create AttackNode for type {TargetType}!"),
    };
}

abstract class AttackNode(params PortId[] outputs) : ControlNode(outputs)
{
    // How long before an attack's effect a unit starts to aim: eight ticks at one attack per second, multiplied by the attack speed.
    static readonly Fix64 BaseProjectileSpawnDelay = TickUtils.FramesToSeconds(8);

    protected readonly Input<Fix64> attackSpeed = new(PortId.AttackSpeed);

    /// <summary>Called when the unit starts to aim.</summary>
    protected abstract void OnStartAttack(BehaviorTickData context, UnitEntity unit);

    protected void TickAttack(BehaviorTickData context, UnitEntity unit, State state)
    {
        // The speed is read once per attack, so a change applies from the next one on.
        if (!state.IsRunning)
        {
            var speed = attackSpeed.Read(context, unit.AttackSpeed);
            if (speed <= Fix64.Zero)
            {
                TickSelfNextFrame(context);
                return;
            }

            state.SecondsToAim = BaseProjectileSpawnDelay * speed;
            state.Start(Fix64.One / speed);
        }

        if (unit.AttackState == AttackState.Waiting && state.SecondsLeft < state.SecondsToAim)
        {
            unit.AttackState = AttackState.Attacking;
            unit.LastAttackTick = context.Tick;
            OnStartAttack(context, unit);
        }

        if (!state.IsDue)
        {
            state.CountDown();
            TickSelfNextFrame(context);
            return;
        }

        for (var times = state.Fire(); times > 0; times--)
            TickTargets(context);
        unit.AttackState = AttackState.Waiting;
    }

    protected class State : SecondsDelayState
    {
        public Fix64 SecondsToAim { get; set; }
    }
}

sealed class AttackEntitiesNode() : AttackNode(PortId.Entities), IValueProvider<List<IEntity>>
{
    readonly Input<List<IEntity>> candidates = new(PortId.Entities);

    public override Input[] Inputs => [attackSpeed, candidates];

    /// <summary>The targets that still exist.</summary>
    public List<IEntity> GetValue(BehaviorTickData context) =>
        context.GetEntities(GetState<AttackEntitiesState>(context).Targets, EntityType.Monster);

    protected override void Tick(BehaviorTickData context)
    {
        var unit = (UnitEntity)context.OwnEntity;
        TickAttack(context, unit, GetState<AttackEntitiesState>(context));
        if (!IsTargetInReach(context, unit))
            UpdateTargets(context, unit);
    }

    protected override void OnStartAttack(BehaviorTickData context, UnitEntity unit) => UpdateTargets(context, unit);

    static bool IsTargetInReach(BehaviorTickData context, UnitEntity unit) =>
        context.State.GetEntity(unit.AttackTarget, EntityType.Monster) is MonsterEntity monster
        && unit.IsInRange(context, monster, unit.GetAttackRange(context));

    void UpdateTargets(BehaviorTickData context, UnitEntity unit)
    {
        // Read before the targets are cleared, because the candidates may include them.
        var chosen = candidates.Read(context);
        var targets = GetState<AttackEntitiesState>(context).Targets;
        targets.Clear();
        foreach (var target in chosen)
            targets.Add(target.EntityId);
        unit.AttackTarget = targets.Count > 0 ? targets[0] : EntityId.Invalid;
    }

    sealed class AttackEntitiesState : State
    {
        public List<EntityId> Targets { get; private set; } = [];

        public override NodeState Copy()
        {
            var copy = (AttackEntitiesState)base.Copy();
            copy.Targets = [.. Targets];
            return copy;
        }
    }
}

sealed class AttackPathPositionNode : AttackNode
{
    readonly Input<Fix64> position = new(PortId.Position);
    readonly Input<byte> pathId = new(PortId.PathId);

    public override Input[] Inputs => [attackSpeed, position, pathId];

    protected override void Tick(BehaviorTickData context) =>
        TickAttack(context, (UnitEntity)context.OwnEntity, GetState<State>(context));

    protected override void OnStartAttack(BehaviorTickData context, UnitEntity unit)
    {
        unit.AttackPosition = position.Read(context);
        unit.AttackPathId = pathId.Read(context, 0);
    }
}
