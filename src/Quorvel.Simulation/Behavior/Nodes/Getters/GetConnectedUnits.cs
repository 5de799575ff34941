using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The units of the same kind that hang together with the own one, side by side.</summary>
public sealed class GetConnectedUnitsDefinition : Definition
{
    internal override Node CreateNode() => new GetConnectedUnitsNode();
}

sealed class GetConnectedUnitsNode()
    : Node(PortId.ConnectedEntitiesAmount, PortId.ConnectedEntities), IValueProvider<List<IEntity>>, IValueProvider<int>
{
    // Shared scratch of one search.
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

        // Depth first: the order is part of the battle, since graphs may take the first of the list.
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
