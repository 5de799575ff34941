using Quorvel.Core;

namespace Quorvel.Simulation;

public enum PathNeighbor
{
    Before = 0,
    After = 1,
}

/// <summary>The nearest entity behind (Before) or ahead (After) on the same path.</summary>
public sealed class GetAdjacentTargetOnPathDefinition : Definition
{
    public EntityType EntityType { get; init; }
    public PathNeighbor Direction { get; init; }

    internal override Node CreateNode() => new GetAdjacentTargetOnPathNode(this);
}

sealed class GetAdjacentTargetOnPathNode(GetAdjacentTargetOnPathDefinition definition)
    : Node(PortId.Entity, PortId.ResultEntityId), IValueProvider<IEntity?>, IValueProvider<EntityId>
{
    readonly Input<IEntity?> source = new(PortId.Entity);
    readonly Input<FilterNode> filter = new(PortId.Filters);

    public override Input[] Inputs => [source, filter];

    public IEntity? GetValue(BehaviorTickData context)
    {
        var neighbor = source.Read(context) is IReadOnlyPathEntity walker ? FindNeighbor(context, walker) : null;
        if (neighbor is null || !filter.IsLinked)
            return neighbor;

        var result = context.RentList();
        result.Add(neighbor);
        filter.Read(context).Filter(context, result);
        return result is [var first, ..] ? first : null;
    }

    EntityId IValueProvider<EntityId>.GetValue(BehaviorTickData context) =>
        GetValue(context)?.EntityId ?? throw new InvalidOperationException("There is no neighbour on the path.");

    IEntity? FindNeighbor(BehaviorTickData context, IReadOnlyPathEntity walker)
    {
        IEntity? nearest = null;
        Fix64 bound = definition.Direction == PathNeighbor.After ? 1 : -1;
        foreach (var entity in context.GetEntities(definition.EntityType))
        {
            if (entity is not IReadOnlyPathEntity other || other.OwnerId != walker.OwnerId || other.PathId != walker.PathId)
                continue;

            var isNearer = definition.Direction == PathNeighbor.After
                ? other.Position > walker.Position && other.Position < bound
                : other.Position < walker.Position && other.Position > bound;
            if (!isNearer)
                continue;

            nearest = entity;
            bound = other.Position;
        }

        return nearest;
    }
}
