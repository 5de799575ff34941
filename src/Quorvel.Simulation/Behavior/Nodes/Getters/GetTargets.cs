using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>The entities of a type on a player's side that pass the filters. Units only get monsters in their attack range, unless <see cref="RangeFilter"/> is false.</summary>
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
        PlayerId? owner = definition.PlayerType switch
        {
            PlayerType.Any => null,
            PlayerType.Own => context.OwnPlayerId,
            _ => DrawOpponent(context),
        };
        var targets = context.GetEntities(definition.EntityType, owner);
        if (definition is { RangeFilter: true, EntityType: EntityType.Monster } && context.OwnEntity is UnitEntity shooter)
            KeepInReach(context, shooter, targets);
        if (filter.IsLinked)
            filter.Read(context).Filter(context, targets);
        return targets;
    }

    IEntity? IValueProvider<IEntity?>.GetValue(BehaviorTickData context) => GetValue(context) is [var first, ..] ? first : null;

    static void KeepInReach(BehaviorTickData context, UnitEntity shooter, List<IEntity> monsters)
    {
        // A range of 0 also means unlimited.
        var range = shooter.GetAttackRange(context);
        if (range == Fix64.Zero || range == Fix64.MaxValue)
            return;

        var kept = 0;
        for (var i = 0; i < monsters.Count; i++)
        {
            if (shooter.IsInRange(context, (MonsterEntity)monsters[i], range))
                monsters[kept++] = monsters[i];
        }

        monsters.RemoveRange(kept, monsters.Count - kept);
    }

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
}
