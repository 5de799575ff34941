using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Keeps who has a behaviour of an id (AllOf) or who has not (NoneOf).</summary>
public sealed class BehaviorFilterDefinition : FilterDefinition
{
    public FilterType FilterType { get; init; }

    internal override FilterNode CreateFilter() => new BehaviorFilterNode(FilterType);
}

sealed class BehaviorFilterNode(FilterType filterType) : EachFilterNode
{
    readonly Input<string?> behaviorId = new(PortId.BehaviorId);

    public override Input[] Inputs => [.. base.Inputs, behaviorId];

    protected override bool Passes(BehaviorTickData context, IEntity entity) =>
        behaviorId.Read(context) is not { } id || entity.HasBehavior(id) == (filterType == FilterType.AllOf);
}

/// <summary>Keeps the entities of one kind of unit, monster or effect.</summary>
public sealed class DefinitionIdFilterDefinition : FilterDefinition
{
    internal override FilterNode CreateFilter() => new DefinitionIdFilterNode();
}

sealed class DefinitionIdFilterNode : EachFilterNode
{
    readonly Input<string?> definitionId = new(PortId.DefinitionId);

    public override Input[] Inputs => [.. base.Inputs, definitionId];

    protected override bool Passes(BehaviorTickData context, IEntity entity) =>
        definitionId.Read(context) is not { } id || entity.DefinitionId == id;
}

public sealed class ExcludeEntityFilterDefinition : FilterDefinition
{
    internal override FilterNode CreateFilter() => new ExcludeEntityFilterNode();
}

sealed class ExcludeEntityFilterNode : FilterNode
{
    readonly Input<IEntity?> excluded = new(PortId.ExcludeEntity);

    public override Input[] Inputs => [.. base.Inputs, excluded];

    protected override void DoFilter(BehaviorTickData context, List<IEntity> entities)
    {
        if (excluded.Read(context) is { } entity)
            entities.Remove(entity);
    }
}

/// <summary>Keeps who has a modifier (AllOf) or who has not (NoneOf); by value, whose modifiers stand so to the value.</summary>
public sealed class ModifierFilterDefinition : FilterDefinition
{
    public FilterType FilterType { get; init; }
    public ModifierTag ModifierTag { get; init; }
    public ComparisonType ComparisonType { get; init; }
    public bool FilterByValue { get; init; }

    internal override FilterNode CreateFilter() => new ModifierFilterNode(this);
}

sealed class ModifierFilterNode(ModifierFilterDefinition definition) : EachFilterNode
{
    readonly Input<string?> group = new(PortId.Group);
    readonly Input<Fix64> value = new(PortId.Value);

    public override Input[] Inputs => [.. base.Inputs, group, value];

    protected override bool Passes(BehaviorTickData context, IEntity entity)
    {
        var wantedGroup = group.Read(context, null);
        var matches = definition.FilterByValue
            ? definition.ComparisonType.Compare(entity.GetModifierValue(definition.ModifierTag, wantedGroup), value.Read(context))
            : entity.HasModifier(definition.ModifierTag, wantedGroup);
        return matches == (definition.FilterType == FilterType.AllOf);
    }
}

public sealed class MonsterCategoryFilterDefinition : FilterDefinition
{
    public MonsterCategory MonsterCategory { get; init; }

    internal override FilterNode CreateFilter() => new MonsterCategoryFilterNode(MonsterCategory);
}

sealed class MonsterCategoryFilterNode(MonsterCategory category) : EachFilterNode
{
    protected override bool Passes(BehaviorTickData context, IEntity entity) => ((MonsterEntity)entity).Category == category;
}

/// <summary>Keeps whom one of the linked units of a kind aims at (AllOf), or whom none does (NoneOf).</summary>
public sealed class TargetFilterDefinition : FilterDefinition
{
    public FilterType FilterType { get; init; }

    internal override FilterNode CreateFilter() => new TargetFilterNode(FilterType);
}

sealed class TargetFilterNode(FilterType filterType) : EachFilterNode
{
    readonly Input<List<IEntity>> units = new(PortId.Units);
    readonly Input<string?> unitDefinitionId = new(PortId.UnitDefinitionId);

    // Shared scratch of one pass.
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

/// <summary>Keeps the units next to a unit on the board.</summary>
public sealed class UnitNeighborFilterDefinition : FilterDefinition
{
    public NeighborDirections Directions { get; init; }

    internal override FilterNode CreateFilter() => new UnitNeighborFilterNode(Directions);
}

sealed class UnitNeighborFilterNode(NeighborDirections directions) : EachFilterNode
{
    readonly Input<IEntity?> source = new(PortId.Entity);

    // Shared scratch of one pass.
    IReadOnlyList<UnitPosition> slots = [];

    public override Input[] Inputs => [.. base.Inputs, source];

    protected override void DoFilter(BehaviorTickData context, List<IEntity> entities)
    {
        var unit = (UnitEntity)source.ReadOrOwn(context);
        slots = context.PositionProvider.GetNeighbors(unit.OwnerId, unit.Position, directions);
        base.DoFilter(context, entities);
    }

    protected override bool Passes(BehaviorTickData context, IEntity entity)
    {
        if (entity is UnitEntity unit)
            return slots.Contains(unit.Position);

        CoreLogger.Warning(
            LoggerSimulation.Simulation_Behavior,
            $"Trying to filter entity of type {entity.GetType().FullName} by unit neighbor not possible. Skipping entity.");
        return false;
    }
}
