using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>
/// A number drawn from the entity and the tick: every question of one entity within one tick gets the same answer, in every replay.
/// </summary>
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

    /// <summary>The upper bound never comes.</summary>
    public override int GetValue(BehaviorTickData context)
    {
        var from = min.Read(context, 0);
        var to = max.Read(context, int.MaxValue);
        return context.RandomProvider.GetIntInRange(context.OwnPlayerId, context.OwnEntityId, context.Tick, from, to);
    }

    /// <summary>A share of 0 to 1, whatever the bounds.</summary>
    Fix64 IValueProvider<Fix64>.GetValue(BehaviorTickData context) =>
        context.RandomProvider.GetFix64(context.OwnPlayerId, context.OwnEntityId, context.Tick);

    /// <summary>The toss of a coin that all entities of a player share.</summary>
    bool IValueProvider<bool>.GetValue(BehaviorTickData context) =>
        context.RandomProvider.GetIntInRange(context.OwnPlayerId, context.Tick, 0, 2) != 0;
}
