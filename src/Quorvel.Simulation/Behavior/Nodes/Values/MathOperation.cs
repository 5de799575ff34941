using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Calculates with two operands of any numeric type. The reading input determines the type of the result.</summary>
public sealed class MathOperationDefinition : Definition
{
    public OperationType OperationType { get; init; } = OperationType.Multiplication;
    public ValueType OperandAType { get; init; }
    public ValueType OperandBType { get; init; }
    public ValueType ResultType { get; init; }

    /// <summary>Whether to convert a speed to a duration by returning the reciprocal of the result.</summary>
    public bool IsSpeed { get; init; }

    internal override Node CreateNode() => new MathOperationNode(this);
}

sealed class MathOperationNode(MathOperationDefinition definition)
    : ValueNode<Fix64>(PortId.Result), IValueProvider<int>, IValueProvider<uint>
{
    readonly Operand a = new(PortId.OperandA);
    readonly Operand b = new(PortId.OperandB);

    public override Input[] Inputs => [.. a.Inputs, .. b.Inputs];

    public override Fix64 GetValue(BehaviorTickData context)
    {
        var left = a.Read(context);
        var right = b.Read(context);
        var result = definition.OperationType switch
        {
            OperationType.Addition => left + right,
            OperationType.Subtraction => left - right,
            OperationType.Multiplication => left * right,
            OperationType.Division => left / right,
            OperationType.Power => Fix64.Pow(left, right),
            _ => throw new ArgumentException("OperationType is not supported by ModifyValueNode."),
        };
        return definition.IsSpeed ? Fix64.One / result : result;
    }

    int IValueProvider<int>.GetValue(BehaviorTickData context) => (int)Fix64.Round(GetValue(context));

    uint IValueProvider<uint>.GetValue(BehaviorTickData context) => (uint)Fix64.Round(GetValue(context));

    sealed class Operand(PortId port)
    {
        readonly Input<Fix64> fix = new(port);
        readonly Input<int> integer = new(port);
        readonly Input<uint> natural = new(port);

        public Input[] Inputs => [fix, integer, natural];

        /// <summary>Reads the most precise type that the linked node offers. Zero without a link.</summary>
        public Fix64 Read(BehaviorTickData context)
        {
            if (fix.IsLinked)
                return fix.Read(context);

            return integer.IsLinked ? integer.Read(context) : (Fix64)natural.Read(context, 0);
        }
    }
}
