using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Merges up to a given number of pairs from a list in random order, with the same result as merges by the player.</summary>
public sealed class MergeUnitsDefinition : Definition
{
    internal override Node CreateNode() => new MergeUnitsNode();
}

/// <summary>Outputs the merged units and their number.</summary>
sealed class MergeUnitsNode() : ActionNode(PortId.Entities, PortId.Amount), IValueProvider<List<IEntity>>, IValueProvider<int>
{
    readonly Input<List<IEntity>> entities = new(PortId.Entities);
    readonly Input<int> amount = new(PortId.Amount);

    public override Input[] Inputs => [entities, amount];

    public List<IEntity> GetValue(BehaviorTickData context) => context.GetEntities(GetState<Results>(context).EntityIds, EntityType.Unit);

    int IValueProvider<int>.GetValue(BehaviorTickData context) => GetState<Results>(context).EntityIds.Count;

    protected override void Act(BehaviorTickData context)
    {
        var merged = GetState<Results>(context).EntityIds = [];
        if (!entities.IsLinked)
            return;

        var units = Shuffle(context, entities.Read(context));
        var wanted = amount.Read(context);
        for (var i = 0; i < units.Count && merged.Count < wanted; i++)
        {
            var partner = units.FindIndex(i + 1, other => context.BattleDataProvider.AreUnitsMergeable(units[i], other, false));
            if (partner < 0)
                continue;

            merged.Add(Merge(context, units[i], units[partner]));
            units.RemoveAt(partner);
        }
    }

    /// <summary>Does not use the battle's salt: the order depends on the player, the tick, and the ids and positions of the units.</summary>
    static List<UnitEntity> Shuffle(BehaviorTickData context, List<IEntity> entities)
    {
        long seed = PseudoRandom.GetSeedFromString(context.OwnPlayerId.Value) ^ context.Tick;

        // The sort must be stable, because equal keys do occur.
        return [.. entities.Cast<UnitEntity>().OrderBy(unit =>
            PseudoRandom.GetDouble(seed ^ unit.EntityId.Value ^ unit.Position.GridPosition.X ^ unit.Position.GridPosition.Y))];
    }

    static EntityId Merge(BehaviorTickData context, UnitEntity start, UnitEntity end) => UnitUtils.MergeUnits(
        context.Frame,
        context.OwnPlayerId,
        start,
        start.DefinitionId,
        end,
        context.BattleDataProvider,
        context.BalancingDataProvider,
        context.RandomProvider,
        context.PositionProvider).EntityId;

    sealed class Results : NodeState
    {
        // Replaced in every run and never modified afterwards, so copies can share it.
        public List<EntityId> EntityIds { get; set; } = [];

        public override NodeState Copy() => new Results { EntityIds = EntityIds };
    }
}
