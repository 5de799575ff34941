using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class CompareValuesDefinition : Definition
{
    public ComparisonType ComparisonType { get; init; }
    public ValueType Type { get; init; }

    internal override Node CreateNode() => Type switch
    {
        ValueType.Fix64 => new CompareValuesNode<Fix64>((a, b) => ComparisonType.Compare(a, b)),
        ValueType.Integer => new CompareValuesNode<int>((a, b) => ComparisonType.Compare(a, b)),
        ValueType.UInt => new CompareValuesNode<uint>((a, b) => ComparisonType.Compare(a, b)),
        ValueType.String => new CompareValuesNode<string?>((a, b) => ComparisonType.Compare(a, b)),
        ValueType.EntityId => new CompareValuesNode<EntityId>(CompareEntityIds),
        _ => throw new NotSupportedException($"Cannot create CompareValuesNode for type {Type}!"),
    };

    bool CompareEntityIds(EntityId a, EntityId b)
    {
        if (ComparisonType == ComparisonType.Unequal)
            return a != b;

        CoreLogger.Error(LoggerSimulation.Simulation_Behavior, "ComparisonType for EntityId not implemented");
        return false;
    }
}

sealed class CompareValuesNode<T>(Func<T, T, bool> compare) : ValueNode<bool>(PortId.Bool)
{
    readonly Input<T> a = new(PortId.ValueA);
    readonly Input<T> b = new(PortId.ValueB);

    public override Input[] Inputs => [a, b];

    public override bool GetValue(BehaviorTickData context) => compare(a.Read(context), b.Read(context));
}
