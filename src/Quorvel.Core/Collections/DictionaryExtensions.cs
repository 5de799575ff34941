namespace Quorvel.Core;

public static class DictionaryExtensions
{
    /// <summary>Adds the entries whose keys the target lacks.</summary>
    public static void AddRange<TKey, TValue>(this Dictionary<TKey, TValue> target, Dictionary<TKey, TValue> source) where TKey : notnull
    {
        foreach (var (key, value) in source)
            target.TryAdd(key, value);
    }

    /// <inheritdoc cref="AddRange{TKey,TValue}(Dictionary{TKey,TValue},Dictionary{TKey,TValue})"/>
    public static void AddRange<TKey, TValue>(this Dictionary<TKey, object?> target, Dictionary<TKey, TValue> source) where TKey : notnull
    {
        foreach (var (key, value) in source)
            target.TryAdd(key, value);
    }

    /// <summary>The copy enumerates its keys in the source's order: battles are replayed from copies.</summary>
    public static Dictionary<TKey, TValue> DeepCopy<TKey, TValue>(this Dictionary<TKey, TValue> map)
        where TKey : notnull
        where TValue : struct
    {
        var copy = new Dictionary<TKey, TValue>(map.Count);
        foreach (var (key, value) in map)
            copy.Add(key, value);
        return copy;
    }
}
