using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Keeps the units next to a given unit on the board.</summary>
public sealed class UnitNeighborFilterDefinition : FilterDefinition
{
    public NeighborDirections Directions { get; init; }

    internal override FilterNode CreateFilter() => new UnitNeighborFilterNode(Directions);
}

sealed class UnitNeighborFilterNode(NeighborDirections directions) : EachFilterNode
{
    readonly Input<IEntity?> source = new(PortId.Entity);

    // Temporary values of a single call of DoFilter.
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
