using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;

namespace Quorvel.Core;

public static class CollectionExtension
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IEnumerable<T>? sequence) => sequence is null || !Enumerable.Any(sequence);

    public static int IndexOf<T>(this IEnumerable<T> sequence, Func<T, bool> predicate)
    {
        var index = 0;
        foreach (var element in sequence)
        {
            if (predicate(element))
                return index;

            index++;
        }

        return -1;
    }

    /// <summary>Formats nested collections for logs: 1, {2, 3}, 4.</summary>
    public static string ToDeepString(this ICollection? collection)
    {
        var text = new StringBuilder();
        foreach (var element in collection ?? Array.Empty<object>())
        {
            if (text.Length > 0)
                text.Append(", ");

            if (element is ICollection inner)
                text.Append('{').Append(inner.ToDeepString()).Append('}');
            else
                text.Append(CultureInfo.InvariantCulture, $"{element}");
        }

        return text.ToString();
    }
}
