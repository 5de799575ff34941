using Quorvel.Core;

namespace Quorvel.Simulation;

public enum ComparisonType
{
    Less = 0,
    EqualOrGreater = 1,
    Unequal = 2,
    EqualOrLess = 3,
    Greater = 4,
    None = 5,
    Equal = 6,
}

static class ComparisonTypeExtensions
{
    public static bool Compare(this ComparisonType comparison, Fix64 a, Fix64 b) => comparison.Holds(a.CompareTo(b));

    public static bool Compare(this ComparisonType comparison, int a, int b) => comparison.Holds(a.CompareTo(b));

    public static bool Compare(this ComparisonType comparison, uint a, uint b) => comparison.Holds(a.CompareTo(b));

    public static bool Compare(this ComparisonType comparison, string? a, string? b) => comparison switch
    {
        ComparisonType.Equal => string.Equals(a, b, StringComparison.Ordinal),
        ComparisonType.Unequal => !string.Equals(a, b, StringComparison.Ordinal),
        _ => throw new ArgumentException($"String comparison not supported for comparision type {comparison}."),
    };

    static bool Holds(this ComparisonType comparison, int order) => comparison switch
    {
        ComparisonType.Less => order < 0,
        ComparisonType.EqualOrGreater => order >= 0,
        ComparisonType.Unequal => order != 0,
        ComparisonType.EqualOrLess => order <= 0,
        ComparisonType.Greater => order > 0,
        ComparisonType.Equal => order == 0,
        _ => true,
    };
}
