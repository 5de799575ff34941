using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The units of the same kind that are connected to the graph's unit through orthogonally adjacent slots.</summary>
public sealed class GetConnectedUnitsDefinition : Definition
{
    internal override Node CreateNode() => new GetConnectedUnitsNode();
}

sealed class GetConnectedUnitsNode()
    : Node(PortId.ConnectedEntitiesAmount, PortId.ConnectedEntities), IValueProvider<List<IEntity>>, IValueProvider<int>
{
    // Temporary values of a single search.
    readonly Dictionary<UnitPosition, UnitEntity> unvisited = [];
    readonly Stack<UnitEntity> stack = [];

    public List<IEntity> GetValue(BehaviorTickData context)
    {
        var own = (UnitEntity)context.OwnEntity;
        unvisited.Clear();
        foreach (var unit in context.State.Units)
        {
            if (unit.OwnerId == own.OwnerId && unit.DefinitionId == own.DefinitionId)
                unvisited[unit.Position] = unit;
        }

        // The depth-first order matters, because graphs may use the first unit of the list.
        var connected = context.RentList();
        unvisited.Remove(own.Position);
        stack.Push(own);
        while (stack.TryPop(out var unit))
        {
            if (unit != own)
                connected.Add(unit);
            var slots = context.PositionProvider.GetNeighbors(own.OwnerId, unit.Position, NeighborDirections.Orthogonal);
            for (var i = 0; i < slots.Count; i++)
            {
                if (unvisited.Remove(slots[i], out var neighbor))
                    stack.Push(neighbor);
            }
        }

        return connected;
    }

    int IValueProvider<int>.GetValue(BehaviorTickData context) => GetValue(context).Count;
}
