using System.Diagnostics.CodeAnalysis;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Combines pairs of values that say little on their own into one value on a unit's card.</summary>
public sealed class UnitStatsBalancingOverride : ConfigAsset
{
    [AuthoredType("UnitStat")]
    public sealed class Stat
    {
        [Authored] public string StatName { get; private set; } = "";
        [Authored] public FormattingType FormattingType { get; private set; }
    }

    [AuthoredType("UnitStatsOverride")]
    public sealed class OverrideEntry
    {
        /// <summary>A unit's id.</summary>
        [Authored] public string Unit { get; private set; } = "";
        [Authored] public Stat StatNameOperandA { get; private set; } = new();
        [Authored] public Stat StatNameOperandB { get; private set; } = new();
        [Authored] public OperationType OperationType { get; private set; }

        public Stat GetStat(string statName) => StatNameOperandA.StatName == statName ? StatNameOperandA : StatNameOperandB;
    }

    [Authored] List<OverrideEntry> overrideEntries = [];

    public bool TryGetOverrideStatPairsNames(UnitDefinition unit, string statName, [NotNullWhen(true)] out OverrideEntry? entry)
    {
        entry = overrideEntries.Find(e =>
            e.Unit == unit.DefinitionId && (e.StatNameOperandA.StatName == statName || e.StatNameOperandB.StatName == statName));
        return entry is not null;
    }

    public Fix64 GetOverridenValue(UnitDefinition unit, string statName, Fix64 operandA, Fix64 operandB) =>
        TryGetOverrideStatPairsNames(unit, statName, out var entry) ? DoMathOperation(entry.OperationType, operandA, operandB) : 0;

    public FormattingType GetOverridenFormattingType(UnitDefinition unit, string statName) =>
        TryGetOverrideStatPairsNames(unit, statName, out var entry) ? entry.GetStat(statName).FormattingType : FormattingType.NumberWithFraction;

    public static Fix64 DoMathOperation(OperationType operation, Fix64 a, Fix64 b) => operation switch
    {
        OperationType.Addition => a + b,
        OperationType.Subtraction => a - b,
        OperationType.Multiplication => a * b,
        OperationType.Division => a / b,
        OperationType.Override => b,
        OperationType.Power => Fix64.Pow(a, b),
        _ => a,
    };
}
