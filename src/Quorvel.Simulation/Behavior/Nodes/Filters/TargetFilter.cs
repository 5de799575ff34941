namespace Quorvel.Simulation;

/// <summary>Keeps the entities that are targeted by any (AllOf) or none (NoneOf) of the linked units with the given definition id.</summary>
public sealed class TargetFilterDefinition : FilterDefinition
{
    public FilterType FilterType { get; init; }

    internal override FilterNode CreateFilter() => new TargetFilterNode(FilterType);
}

sealed class TargetFilterNode(FilterType filterType) : EachFilterNode
{
    readonly Input<List<IEntity>> units = new(PortId.Units);
    readonly Input<string?> unitDefinitionId = new(PortId.UnitDefinitionId);

    // Temporary values of a single call of DoFilter.
    readonly List<EntityId> targets = [];

    public override Input[] Inputs => [.. base.Inputs, units, unitDefinitionId];

    protected override void DoFilter(BehaviorTickData context, List<IEntity> entities)
    {
        targets.Clear();
        foreach (var entity in units.Read(context))
        {
            if (entity is UnitEntity unit && unit.DefinitionId == unitDefinitionId.Read(context))
                targets.Add(unit.AttackTarget);
        }

        base.DoFilter(context, entities);
    }

    protected override bool Passes(BehaviorTickData context, IEntity entity) =>
        targets.Contains(entity.EntityId) == (filterType == FilterType.AllOf);
}
