using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class ClampValueDefinition : Definition
{
    public ValueType Type { get; init; }

    internal override Node CreateNode() => Type switch
    {
        ValueType.Fix64 => new FixClampValueNode(),
        ValueType.Integer => new IntClampValueNode(),
        _ => throw new NotSupportedException($"Unsupported type {Type} for ClampValueNode."),
    };
}

abstract class ClampValueNode<T>() : ValueNode<T>(PortId.Result)
{
    readonly Input<T> min = new(PortId.Min);
    readonly Input<T> max = new(PortId.Max);
    readonly Input<T> value = new(PortId.Value);

    public override Input[] Inputs => [min, max, value];

    public override T GetValue(BehaviorTickData context) => Clamp(min.Read(context), max.Read(context), value.Read(context));

    protected abstract T Clamp(T min, T max, T value);
}

sealed class FixClampValueNode : ClampValueNode<Fix64>
{
    // If min is greater than max, the result is max.
    protected override Fix64 Clamp(Fix64 min, Fix64 max, Fix64 value) => Fix64.Min(Fix64.Max(value, min), max);
}

sealed class IntClampValueNode : ClampValueNode<int>
{
    protected override int Clamp(int min, int max, int value) => Math.Clamp(value, min, max);
}
