using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Keeps the monsters within a radius around a unit or an entity on a path. Without a linked radius, a unit's attack range is used.</summary>
public sealed class RangeFilterDefinition : FilterDefinition
{
    internal override FilterNode CreateFilter() => new RangeFilterNode();
}

sealed class RangeFilterNode : EachFilterNode
{
    readonly Input<IEntity?> source = new(PortId.Entity);
    readonly Input<Fix64> radius = new(PortId.Value);

    // Temporary values of a single call of DoFilter.
    PlayerId owner;
    Fix64Vector2 center;
    Fix64 range;

    public override Input[] Inputs => [.. base.Inputs, source, radius];

    protected override void DoFilter(BehaviorTickData context, List<IEntity> entities)
    {
        if (entities.Count == 0)
            return;

        var entity = source.ReadOrOwn(context);
        owner = entity.OwnerId;
        switch (entity)
        {
            case UnitEntity unit:
                range = radius.IsLinked ? radius.Read(context) : unit.GetAttackRange(context);
                center = context.PositionProvider.GetUnitWorldPosition(unit.Position, owner);
                break;
            case IReadOnlyPathEntity walker:
                range = radius.Read(context);
                center = context.PositionProvider.GetPathWorldPosition(walker.Position, owner, walker.PathId);
                break;
            default:
                CoreLogger.Error($"SourceEntity of type {entity.EntityType} is not supported by RangeFilterNode. Filter skipped.");
                return;
        }

        base.DoFilter(context, entities);
    }

    protected override bool Passes(BehaviorTickData context, IEntity entity)
    {
        var monster = (MonsterEntity)entity;
        return range == Fix64.MaxValue
            || PositionUtils.IsInRadius(center, context.PositionProvider.GetPathWorldPosition(monster.Position, owner, monster.PathId), range);
    }
}

static class AttackRange
{
    public static Fix64 GetAttackRange(this UnitEntity unit, BehaviorTickData context) => context.BalancingDataProvider.GetAttackRange(unit);

    public static bool IsInRange(this UnitEntity unit, BehaviorTickData context, MonsterEntity monster, Fix64 range) =>
        range == Fix64.MaxValue
        || PositionUtils.IsInRadius(context.PositionProvider, unit.OwnerId, unit.Position, monster.Position, monster.PathId, range);
}
