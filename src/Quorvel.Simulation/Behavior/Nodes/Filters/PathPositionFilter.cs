using Quorvel.Core;

namespace Quorvel.Simulation;

public enum PositionOption
{
    First = 0,
    Last = 1,
}

/// <summary>Keeps the entity that is nearest to the end of its path (First) or has travelled the least (Last).</summary>
public sealed class PathPositionFilterDefinition : FilterDefinition
{
    public PositionOption PositionOption { get; init; }

    internal override FilterNode CreateFilter() => new PathPositionFilterNode(PositionOption);
}

sealed class PathPositionFilterNode(PositionOption option) : BestFilterNode
{
    protected override bool TryMark(BehaviorTickData context, IEntity entity, out Fix64 mark)
    {
        mark = Fix64.Zero;
        if (entity is not IReadOnlyPathEntity walker)
        {
            CoreLogger.Warning(
                LoggerSimulation.Simulation_Behavior,
                $"Trying to filter entity of type {entity.GetType().FullName} by path position not possible. Skipping entity.");
            return false;
        }

        if (!context.PositionProvider.TryGetOwnPathLength(walker.PathId, out var length))
        {
            CoreLogger.Error(
                LoggerSimulation.Simulation_Behavior,
                $"PathPositionFilterNode tried to get own path length for non-existent path id {walker.PathId}");
            return true;
        }

        var travelled = length * walker.Position;
        mark = option == PositionOption.First ? length - travelled : travelled;
        return true;
    }
}
