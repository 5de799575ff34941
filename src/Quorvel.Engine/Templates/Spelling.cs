namespace Quorvel.Engine;

/// <summary>Words for the messages about faulty files.</summary>
static class Spelling
{
    /// <summary>Returns ", did you mean 'x'?", or an empty text if no known word is similar.</summary>
    internal static string Guess(string wrong, IEnumerable<string> known)
    {
        int most = Math.Max(2, wrong.Length / 3);
        string? best = null;
        foreach (string word in known)
        {
            int distance = Distance(wrong, word, most);
            if (distance > most) continue;
            if (distance < most || best == null) best = word;
            most = distance;
        }
        return best == null ? "" : $", did you mean '{best}'?";
    }

    /// <summary>The edit distance, ignoring case; most + 1 if the lengths alone differ by more than <paramref name="most"/>.</summary>
    static int Distance(string a, string b, int most)
    {
        if (Math.Abs(a.Length - b.Length) > most) return most + 1;
        Span<int> row = stackalloc int[b.Length + 1];
        for (int k = 0; k <= b.Length; k++) row[k] = k;
        for (int i = 1; i <= a.Length; i++)
        {
            int corner = row[0];
            row[0] = i;
            for (int k = 1; k <= b.Length; k++)
            {
                int change = char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[k - 1]) ? 0 : 1;
                (corner, row[k]) = (row[k], Math.Min(corner + change, 1 + Math.Min(row[k], row[k - 1])));
            }
        }
        return row[b.Length];
    }

    /// <summary>A type's name, as authors of files know it.</summary>
    internal static string Of(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(Component)) return "component";
        if (type == typeof(object)) return "class";
        if (type == typeof(float) || type == typeof(double)) return "number";
        if (type == typeof(int) || type == typeof(long)) return "whole number";
        if (!type.IsGenericType) return type.Name;
        return $"{type.Name[..type.Name.IndexOf('`')]}<{string.Join(", ", type.GetGenericArguments().Select(Of))}>";
    }
}
