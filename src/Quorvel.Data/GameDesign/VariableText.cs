using System.Globalization;
using System.Text.RegularExpressions;
using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Puts a definition's numbers into its description.</summary>
static partial class VariableText
{
    static readonly Fix64 Hundred = (Fix64)100;

    // The percent form comes first: a placeholder with a percent sign behind it is one match.
    [GeneratedRegex(@"{\w+}%|{\w+}", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Placeholder();

    /// <summary>A placeholder without a variable of its name stays as it is, so that a slip shows on the screen.</summary>
    public static string Insert(string text, IReadOnlyDictionary<string, Fix64> variables) => Placeholder().Replace(text, match =>
    {
        var isPercentage = match.Value.EndsWith('%');
        var name = match.Value[1..(isPercentage ? ^2 : ^1)];
        if (!variables.TryGetValue(name, out var value))
            return match.Value;

        return isPercentage ? WholePart(value * Hundred) + "%" : WholePart(value);
    });

    static string WholePart(Fix64 value) => ((int)value).ToString(CultureInfo.InvariantCulture);
}
