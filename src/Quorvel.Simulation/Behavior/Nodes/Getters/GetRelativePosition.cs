using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The position of an entity on its path, and the id of the path.</summary>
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
