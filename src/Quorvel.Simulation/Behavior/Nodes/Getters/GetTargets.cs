using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>All entities of a kind on a player's side, as far as a unit that looks for monsters can reach. Filters narrow them.</summary>
public sealed class GetTargetsDefinition : Definition
{
    public PlayerType PlayerType { get; init; }
    public EntityType EntityType { get; init; }
    public bool RangeFilter { get; init; } = true;

    internal override Node CreateNode() => new GetTargetsNode(this);
}

sealed class GetTargetsNode(GetTargetsDefinition definition)
    : Node(PortId.Entities, PortId.FirstEntity), IValueProvider<List<IEntity>>, IValueProvider<IEntity?>
{
    readonly Input<FilterNode> filter = new(PortId.Filters);

    public override Input[] Inputs => [filter];

    public List<IEntity> GetValue(BehaviorTickData context)
    {
        var targets = context.GetEntities(definition.EntityType);
        if (definition.PlayerType != PlayerType.Any)
            KeepOwner(targets, definition.PlayerType == PlayerType.Own ? context.OwnPlayerId : DrawOpponent(context));
        if (definition.RangeFilter && definition.EntityType == EntityType.Monster && context.OwnEntity is UnitEntity unit)
            KeepInRange(context, targets, unit);
        if (filter.IsLinked)
            filter.Read(context).Filter(context, targets);
        return targets;
    }

    IEntity? IValueProvider<IEntity?>.GetValue(BehaviorTickData context) => GetValue(context) is [var first, ..] ? first : null;

    static PlayerId DrawOpponent(BehaviorTickData context)
    {
        var players = context.State.Players;
        var drawn = context.RandomProvider.GetIntInRange(context.OwnPlayerId, context.Tick, 0, players.Count - 1);
        foreach (var player in players)
        {
            if (player.OwnerId != context.OwnPlayerId && drawn-- == 0)
                return player.OwnerId;
        }

        throw new InvalidOperationException("There is no other player.");
    }

    static void KeepOwner(List<IEntity> targets, PlayerId owner)
    {
        var kept = 0;
        for (var i = 0; i < targets.Count; i++)
        {
            if (targets[i].OwnerId == owner)
                targets[kept++] = targets[i];
        }

        targets.RemoveRange(kept, targets.Count - kept);
    }

    static void KeepInRange(BehaviorTickData context, List<IEntity> targets, UnitEntity unit)
    {
        var range = unit.GetAttackRange(context);
        if (range == Fix64.Zero || range == Fix64.MaxValue)
            return;

        var kept = 0;
        for (var i = 0; i < targets.Count; i++)
        {
            if (unit.IsInRange(context, (MonsterEntity)targets[i], range))
                targets[kept++] = targets[i];
        }

        targets.RemoveRange(kept, targets.Count - kept);
    }
}
