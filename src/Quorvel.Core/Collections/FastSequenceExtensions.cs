using static System.Runtime.InteropServices.CollectionsMarshal;

namespace Quorvel.Core;

/// <summary>Common LINQ operators for lists and arrays, without enumerators: only results are allocated. A failed search throws the game's own message.</summary>
public static class FastSequenceExtensions
{
    public static bool Any<T>(this List<T> items) => items.Count > 0;
    public static bool Any<T>(this T[] items) => items.Length > 0;
    public static bool Any<T>(this List<T> items, Func<T, bool> condition) => Find(AsSpan(items), condition) >= 0;
    public static bool Any<T>(this T[] items, Func<T, bool> condition) => Find(items, condition) >= 0;

    public static bool All<T>(this List<T> items, Func<T, bool> condition) => Find(AsSpan(items), condition, wanted: false) < 0;
    public static bool All<T>(this T[] items, Func<T, bool> condition) => Find(items, condition, wanted: false) < 0;

    public static bool IsEmpty<T>(this List<T> items) => items.Count == 0;

    public static T First<T>(this List<T> items) => items[0];
    public static T First<T>(this T[] items) => items[0];
    public static T First<T>(this List<T> items, Func<T, bool> condition) => First(AsSpan(items), condition);
    public static T First<T>(this T[] items, Func<T, bool> condition) => First((ReadOnlySpan<T>)items, condition);

    public static T? FirstOrDefault<T>(this List<T> items) => items.Count > 0 ? items[0] : default;
    public static T? FirstOrDefault<T>(this T[] items) => items.Length > 0 ? items[0] : default;
    public static T? FirstOrDefault<T>(this List<T> items, Func<T, bool> condition) => FirstOrDefault(AsSpan(items), condition);
    public static T? FirstOrDefault<T>(this T[] items, Func<T, bool> condition) => FirstOrDefault((ReadOnlySpan<T>)items, condition);

    public static T Last<T>(this List<T> items) => items[^1];
    public static T Last<T>(this T[] items) => items[^1];
    public static T? LastOrDefault<T>(this List<T> items) => items.Count > 0 ? items[^1] : default;
    public static T? LastOrDefault<T>(this T[] items) => items.Length > 0 ? items[^1] : default;

    public static T Single<T>(this List<T> items) => items.Count > 1 ? throw MoreThanOne() : items[0];
    public static T Single<T>(this T[] items) => items.Length > 1 ? throw MoreThanOne() : items[0];
    public static T? SingleOrDefault<T>(this List<T> items) => items.Count > 1 ? throw MoreThanOne() : items.FirstOrDefault();
    public static T? SingleOrDefault<T>(this T[] items) => items.Length > 1 ? throw MoreThanOne() : items.FirstOrDefault();

    public static T[] ToArray<T>(this T[] items) => [.. items];
    public static List<T> ToList<T>(this List<T> items) => [.. items];
    public static List<T> ToList<T>(this T[] items) => [.. items];

    /// <summary>Unseeded, so for visuals only: rewards and the simulation draw from seeds.</summary>
    public static T? Random<T>(this T[] items) => Random((IList<T>)items);

    /// <inheritdoc cref="Random{T}(T[])"/>
    public static T? Random<T>(this IList<T> items) => items.Count > 0 ? items[DrawIndex(items)] : default;

    /// <summary>Removes and returns a random element.</summary>
    public static T? PopRandom<T>(this IList<T> items)
    {
        if (items.Count == 0)
            return default;

        var index = DrawIndex(items);
        var item = items[index];
        items.RemoveAt(index);
        return item;
    }

    public static void ForEach<T>(this IEnumerable<T> items, Action<T> action)
    {
        foreach (var item in items)
            action(item);
    }

    /// <summary>Also visits elements that the action appends.</summary>
    public static void ForEach<T>(this List<T> items, Action<T, int> action)
    {
        for (var i = 0; i < items.Count; i++)
            action(items[i], i);
    }

    public static void ForEach<T>(this IEnumerable<T> items, Action<T, int> action)
    {
        var index = 0;
        foreach (var item in items)
            action(item, index++);
    }

    static int DrawIndex<T>(IList<T> items) => items.Count > 1 ? System.Random.Shared.Next(items.Count) : 0;

    static T First<T>(ReadOnlySpan<T> items, Func<T, bool> condition)
    {
        var index = Find(items, condition);
        return index >= 0 ? items[index] : throw new InvalidOperationException("No items match the specified search criteria.");
    }

    static T? FirstOrDefault<T>(ReadOnlySpan<T> items, Func<T, bool> condition)
    {
        var index = Find(items, condition);
        return index >= 0 ? items[index] : default;
    }

    static int Find<T>(ReadOnlySpan<T> items, Func<T, bool> condition, bool wanted = true)
    {
        for (var i = 0; i < items.Length; i++)
        {
            if (condition(items[i]) == wanted)
                return i;
        }

        return -1;
    }

    static InvalidOperationException MoreThanOne() => new("Sequence contains more than one element");
}
