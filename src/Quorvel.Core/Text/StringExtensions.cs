namespace Quorvel.Core;

public static class StringExtensions
{
    public static string ToFirstLetterUpperInvariant(this string input) =>
        input.Length > 0
            ? char.ToUpperInvariant(input[0]) + input[1..]
            : throw new ArgumentOutOfRangeException(nameof(input), "An empty text has no first letter.");

    /// <summary>unit_level_up becomes UnitLevelUp.</summary>
    public static string ToCamelCaseInvariant(this string input, char separator) =>
        string.Concat(input.Split(separator).Select(ToFirstLetterUpperInvariant));
}
