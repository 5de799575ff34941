using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class ValueChoiceDefinition : Definition
{
    public ValueType Type { get; init; }

    internal override Node CreateNode() => Type switch
    {
        ValueType.Fix64 => new ValueChoiceNode<Fix64>(),
        ValueType.Integer => new ValueChoiceNode<int>(),
        ValueType.String => new ValueChoiceNode<string?>(),
        _ => throw new NotSupportedException($"Type {Type} is not supported by ValueChoice"),
    };
}

sealed class ValueChoiceNode<T>() : ValueNode<T>(PortId.Value)
{
    readonly Input<bool> condition = new(PortId.Bool);
    readonly Input<T> valueTrue = new(PortId.ValueTrue);
    readonly Input<T> valueFalse = new(PortId.ValueFalse);

    public override Input[] Inputs => [condition, valueTrue, valueFalse];

    /// <summary>Only evaluates the chosen input.</summary>
    public override T GetValue(BehaviorTickData context) => (condition.Read(context) ? valueTrue : valueFalse).Read(context);
}
