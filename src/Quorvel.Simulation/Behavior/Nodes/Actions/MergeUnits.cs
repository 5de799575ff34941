using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Merges up to a number of pairs out of a list, in an order drawn by lot, as a player would.</summary>
public sealed class MergeUnitsDefinition : Definition
{
    internal override Node CreateNode() => new MergeUnitsNode();
}

/// <summary>Gives the merged units and how many there are.</summary>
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

    /// <summary>Without the battle's salt: the order of a list depends on the player, the tick and where the units stand.</summary>
    static List<UnitEntity> Shuffle(BehaviorTickData context, List<IEntity> entities)
    {
        long seed = PseudoRandom.GetSeedFromString(context.OwnPlayerId.Value) ^ context.Tick;

        // Equal marks do come up, and then the list decides: this sort is stable.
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
        // Made anew by every run and never changed after it, so copies may share it.
        public List<EntityId> EntityIds { get; set; } = [];

        public override NodeState Copy() => new Results { EntityIds = EntityIds };
    }
}
