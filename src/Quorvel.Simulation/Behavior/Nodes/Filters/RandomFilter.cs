using Quorvel.Core;

namespace Quorvel.Simulation;

public enum ValueMode
{
    Absolute = 0,
    Relative = 1,
}

public static class ValueModeExtensions
{
    /// <summary>Relative amounts are fractions, absolute ones are integers.</summary>
    public static ValueType ToValueType(this ValueMode mode) => mode == ValueMode.Relative ? ValueType.Fix64 : ValueType.Integer;
}

/// <summary>Keeps a given number or fraction of the entities, chosen at random.</summary>
public sealed class RandomFilterDefinition : FilterDefinition
{
    public ValueMode ValueMode { get; init; }

    internal override FilterNode CreateFilter() => new RandomFilterNode(ValueMode);
}

sealed class RandomFilterNode(ValueMode mode) : FilterNode
{
    readonly Input<int> absoluteAmount = new(PortId.Amount);
    readonly Input<Fix64> relativeAmount = new(PortId.Amount);

    public override Input[] Inputs => [.. base.Inputs, absoluteAmount, relativeAmount];

    protected override void DoFilter(BehaviorTickData context, List<IEntity> entities)
    {
        var count = entities.Count;
        var amount = mode == ValueMode.Absolute
            ? absoluteAmount.Read(context)
            : (int)Fix64.Ceiling(count * relativeAmount.Read(context));
        if (amount >= count)
            return;

        // All draws of a tick have the same seed and only differ by their lower bound, so the order of the entities matters.
        amount = Math.Max(0, amount);
        for (var i = 0; i < amount; i++)
        {
            var drawn = context.RandomProvider.GetIntInRange(context.OwnPlayerId, context.OwnEntityId, context.Tick, i, count);
            (entities[i], entities[drawn]) = (entities[drawn], entities[i]);
        }

        entities.RemoveRange(amount, count - amount);
    }
}
