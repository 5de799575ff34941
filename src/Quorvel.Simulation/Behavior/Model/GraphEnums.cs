using Quorvel.Core;

namespace Quorvel.Simulation;

// The options of node definitions. Stored graphs contain the numeric values.

/// <summary>The player that a node refers to, relative to its entity's owner.</summary>
public enum PlayerType
{
    Own = 0,
    Other = 1,
    Any = 2,
}

/// <summary>What a node acts on or reads from.</summary>
public enum Target
{
    Self = 0,
    Other = 1,
    GameDesign = 2,
}

public enum ValueType
{
    Fix64 = 0,
    Integer = 1,
    String = 2,
    Boolean = 3,
    EntityId = 4,
    UInt = 5,
    EntityIdList = 6,
}

public static class ValueTypeExtensions
{
    /// <summary>The C# type that represents values of this type.</summary>
    public static Type ToSystemType(this ValueType valueType) => valueType switch
    {
        ValueType.Fix64 => typeof(Fix64),
        ValueType.Integer => typeof(int),
        ValueType.String => typeof(string),
        ValueType.Boolean => typeof(bool),
        ValueType.EntityId => typeof(EntityId),
        ValueType.UInt => typeof(uint),
        ValueType.EntityIdList => typeof(List<EntityId>),
        _ => throw new ArgumentOutOfRangeException(nameof(valueType), valueType, null),
    };
}

public enum Extremity
{
    Min = 0,
    Max = 1,
}

public enum FilterType
{
    NoneOf = 0,
    AllOf = 1,
}
