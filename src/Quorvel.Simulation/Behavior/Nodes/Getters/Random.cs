using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>A random number that depends on the entity and the tick: an entity always gets the same number within a tick, even if the tick is replayed.</summary>
public sealed class RandomDefinition : Definition
{
    public ValueType ValueType { get; init; }

    internal override Node CreateNode() => new RandomNode();
}

sealed class RandomNode() : ValueNode<int>(PortId.Value), IValueProvider<Fix64>, IValueProvider<bool>
{
    readonly Input<int> min = new(PortId.Min);
    readonly Input<int> max = new(PortId.Max);

    public override Input[] Inputs => [min, max];

    /// <summary>In [min, max).</summary>
    public override int GetValue(BehaviorTickData context)
    {
        var from = min.Read(context, 0);
        var to = max.Read(context, int.MaxValue);
        return context.RandomProvider.GetIntInRange(context.OwnPlayerId, context.OwnEntityId, context.Tick, from, to);
    }

    /// <summary>In [0, 1], regardless of the bounds.</summary>
    Fix64 IValueProvider<Fix64>.GetValue(BehaviorTickData context) =>
        context.RandomProvider.GetFix64(context.OwnPlayerId, context.OwnEntityId, context.Tick);

    /// <summary>A random boolean that is the same for all entities of a player within a tick.</summary>
    bool IValueProvider<bool>.GetValue(BehaviorTickData context) =>
        context.RandomProvider.GetIntInRange(context.OwnPlayerId, context.Tick, 0, 2) != 0;
}
