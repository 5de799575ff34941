using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class SetVariableDefinition : Definition
{
    public ValueType Type { get; init; }
    public VariableSource Source { get; init; }

    internal override Node CreateNode() => Type switch
    {
        ValueType.Fix64 => new SetVariableNode<Fix64>(Source),
        ValueType.Integer => new SetVariableNode<int>(Source),
        ValueType.String => new SetVariableNode<string?>(Source),
        ValueType.Boolean => new SetVariableNode<bool>(Source),
        ValueType.EntityId => new SetVariableNode<EntityId>(Source),
        ValueType.UInt => new SetVariableNode<uint>(Source),
        ValueType.EntityIdList => new SetVariableNode<List<EntityId>?>(Source),
        _ => throw new ArgumentOutOfRangeException(nameof(Type), Type, null),
    };
}

sealed class SetVariableNode<T>(VariableSource source) : ActionNode
{
    readonly VariableInputs variable = new(source);
    readonly Input<T?> value = new(PortId.VariableValue);

    public override Input[] Inputs => [.. variable.Inputs, value];

    protected override void Act(BehaviorTickData context)
    {
        var name = variable.ReadName(context);

        // Does nothing if the variable has another type.
        if (variable.FindTable(context).GetVariable<T>(name) is { } target)
            target.Value = value.Read(context);
    }
}
