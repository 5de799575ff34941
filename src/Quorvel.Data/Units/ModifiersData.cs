using Quorvel.Core;

namespace Quorvel.Data;

public enum OperationType
{
    Addition = 0,
    Multiplication = 1,
    Override = 2,
    Subtraction = 3,
    Division = 4,
    Power = 5,
}

/// <summary>The changes that a merge rank or a mana power-up level makes to a unit's values.</summary>
public sealed class ModifiersData(int index, Dictionary<string, ModifierData> modifiers, UnitPowerUpLevelDisplayData? displayData = null)
{
    /// <summary>The rank or level.</summary>
    public int Index { get; } = index;

    public UnitPowerUpLevelDisplayData? DisplayData { get; } = displayData;

    public bool GetModifier(string modifierName, out ModifierData modifierData) => modifiers.TryGetValue(modifierName, out modifierData);
}

public readonly record struct ModifierData(Fix64 Value, OperationType Operation)
{
    public Fix64 GetModifiedValue(Fix64 input) => Operation switch
    {
        OperationType.Addition => input + Value,
        OperationType.Multiplication => input * Value,
        OperationType.Override => Value,
        _ => throw new ArgumentOutOfRangeException(nameof(Operation), Operation, "A unit's modifier can only add, multiply or override."),
    };
}

/// <summary>The value that the unit screens highlight for a level.</summary>
public readonly record struct UnitPowerUpLevelDisplayData(string Key, float Value);
