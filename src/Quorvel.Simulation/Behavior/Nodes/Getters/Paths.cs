using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class GetPathLengthDefinition : Definition
{
    internal override Node CreateNode() => new GetPathLengthNode();
}

sealed class GetPathLengthNode() : ValueNode<Fix64>(PortId.Value)
{
    readonly Input<byte> pathId = new(PortId.PathId);

    public override Input[] Inputs => [pathId];

    public override Fix64 GetValue(BehaviorTickData context)
    {
        var id = pathId.Read(context);
        if (!context.PositionProvider.TryGetOwnPathLength(id, out var length))
        {
            CoreLogger.Error(
                LoggerSimulation.Simulation_Behavior, $"GetPathLengthNode tried to get path length for a non-existent path id {id}");
        }

        return length;
    }
}

/// <summary>One of the own board's paths; the same for every question of an entity within a tick.</summary>
public sealed class GetRandomPathDefinition : Definition
{
    internal override Node CreateNode() => new GetRandomPathNode();
}

sealed class GetRandomPathNode() : ValueNode<byte>(PortId.PathId)
{
    public override byte GetValue(BehaviorTickData context) => (byte)context.RandomProvider.GetIntInRange(
        context.OwnPlayerId, context.OwnEntityId, context.Tick, 0, context.PositionProvider.GetPathCount(context.OwnPlayerId));
}

/// <summary>Where an entity is on its path, and which path that is.</summary>
public sealed class GetRelativePositionDefinition : Definition
{
    internal override Node CreateNode() => new GetRelativePositionNode();
}

sealed class GetRelativePositionNode() : Node(PortId.Position, PortId.PathId), IValueProvider<Fix64>, IValueProvider<byte>
{
    readonly Input<IEntity?> entity = new(PortId.Entity);

    public override Input[] Inputs => [entity];

    public Fix64 GetValue(BehaviorTickData context) =>
        entity.ReadOrOwn(context).GetComponent<RelativePositionComponent>()?.Value ?? Fix64.Zero;

    byte IValueProvider<byte>.GetValue(BehaviorTickData context)
    {
        var walker = entity.ReadOrOwn(context);
        if (walker is IReadOnlyPathEntity { PathId: var pathId })
            return pathId;

        CoreLogger.Error(
            LoggerSimulation.Simulation_Behavior, $"Entity {walker.EntityType} is no path-entity and thus doesn't have a path-id.");
        return 0;
    }
}
