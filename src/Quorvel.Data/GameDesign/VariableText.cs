using System.Globalization;
using System.Text.RegularExpressions;
using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Inserts a definition's numbers into its description.</summary>
static partial class VariableText
{
    static readonly Fix64 Hundred = (Fix64)100;

    /// <summary>Binary fractions are inexact: 0.35 is stored as slightly less, and would be shown as 34%.</summary>
    static readonly Fix64 PercentTolerance = (Fix64)0.001;

    // A percent sign after a placeholder is part of it, even after the no-break space that some languages put before it.
    [GeneratedRegex(@"{(\w+)}(\u00A0?%)?", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Placeholder();

    /// <summary>A placeholder without a matching variable is kept, so that the mistake is visible on the screen.</summary>
    public static string Insert(string text, IReadOnlyDictionary<string, Fix64> variables) => Placeholder().Replace(text, match =>
    {
        var percent = match.Groups[2];
        if (!variables.TryGetValue(match.Groups[1].Value, out var value))
            return match.Value;

        return WholePart(percent.Success ? (value * Hundred) + PercentTolerance : value) + percent.Value;
    });

    static string WholePart(Fix64 value) => ((int)value).ToString(CultureInfo.InvariantCulture);
}
