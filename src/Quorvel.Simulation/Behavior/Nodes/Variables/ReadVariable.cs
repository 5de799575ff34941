using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class ReadVariableDefinition : Definition
{
    public ValueType Type { get; init; }
    public VariableSource Source { get; init; }

    internal override Node CreateNode() => Type switch
    {
        ValueType.Fix64 => new VariableValue<Fix64>(Source),
        ValueType.Integer => new VariableValue<int>(Source),
        ValueType.String => new VariableValue<string?>(Source),
        ValueType.Boolean => new VariableValue<bool>(Source),
        ValueType.EntityId => new VariableValue<EntityId>(Source),
        ValueType.UInt => new VariableValue<uint>(Source),
        ValueType.EntityIdList => new VariableValue<List<EntityId>?>(Source),
        _ => throw new NotSupportedException($"Unsupported type {Type}"),
    };
}

sealed class VariableValue<T>(VariableSource source) : ValueNode<T?>(PortId.VariableValue)
{
    readonly VariableInputs variable = new(source);

    public override Input[] Inputs => variable.Inputs;

    public override T? GetValue(BehaviorTickData context)
    {
        var name = variable.ReadName(context);
        return variable.FindTable(context).GetVariable<T>(name) is { } present
            ? present.Value
            : throw new InvalidOperationException($"The variable {name} does not contain a {typeof(T).Name}.");
    }
}
