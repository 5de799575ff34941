using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Where a variable lives, and so who else sees it.</summary>
public enum VariableSource
{
    /// <summary>With this one behaviour.</summary>
    Behavior = 0,

    /// <summary>With an entity, for every graph that can name it.</summary>
    Entity = 1,

    /// <summary>With the player, for all graphs on the player's side and for the whole battle.</summary>
    Player = 2,
}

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

public sealed class DeleteVariableDefinition : Definition
{
    public VariableSource Source { get; init; }

    internal override Node CreateNode() => new DeleteVariableNode(Source);
}

/// <summary>The ports that name a variable, the same for all three nodes.</summary>
sealed class VariableInputs(VariableSource source)
{
    readonly Input<string?> name = new(PortId.VariableName);
    readonly Input<IEntity?> otherEntity = new(PortId.OtherEntityPort);

    public Input[] Inputs => [name, otherEntity];

    public string ReadName(BehaviorTickData context) =>
        name.Read(context) ?? throw new InvalidOperationException("The variable has no name.");

    public IVariableProvider FindTable(BehaviorTickData context) => source switch
    {
        VariableSource.Entity => otherEntity.ReadOrOwn(context),
        VariableSource.Player => context.GetPlayer(PlayerType.Own)!,
        _ => context.Behavior,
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

        // A name that holds another type keeps its value.
        if (variable.FindTable(context).GetVariable<T>(name) is { } target)
            target.Value = value.Read(context);
    }
}

sealed class DeleteVariableNode(VariableSource source) : ActionNode
{
    readonly VariableInputs variable = new(source);

    public override Input[] Inputs => variable.Inputs;

    protected override void Act(BehaviorTickData context)
    {
        var name = variable.ReadName(context);
        variable.FindTable(context).DeleteVariable(name);
    }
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
            : throw new InvalidOperationException($"The variable {name} holds no {typeof(T).Name}.");
    }
}
