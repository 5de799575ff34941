using Quorvel.Core;

namespace Quorvel.Simulation;

public enum ParameterType
{
    Static = 0,
    Dynamic = 1,
}

/// <summary>A constant.</summary>
public sealed class ValueDefinition : Definition
{
    public ParameterType InputParameter { get; init; }
    public ValueType Type { get; init; }
    public Fix64 ValueFix { get; init; }
    public int ValueInt { get; init; }
    public string? ValueString { get; init; }
    public bool ValueBool { get; init; }
    public uint ValueUInt { get; init; }

    internal override Node CreateNode() => (InputParameter, Type) switch
    {
        (ParameterType.Static, ValueType.Fix64) => new StaticValue<Fix64>(ValueFix),
        (ParameterType.Static, ValueType.Integer) => new StaticValue<int>(ValueInt),
        (ParameterType.Static, ValueType.String) => new StaticValue<string?>(ValueString),
        (ParameterType.Static, ValueType.Boolean) => new StaticValue<bool>(ValueBool),
        (ParameterType.Static, ValueType.UInt) => new StaticValue<uint>(ValueUInt),

        // Entity ids are only known during a battle, so a constant id is always invalid.
        (ParameterType.Static, ValueType.EntityId) => new StaticValue<EntityId>(EntityId.Invalid),
        _ => throw new NotSupportedException($"Cannot find value for type {Type} and/or input-parameter {InputParameter}"),
    };
}
