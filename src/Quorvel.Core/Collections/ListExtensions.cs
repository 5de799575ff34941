namespace Quorvel.Core;

public static class ListExtensions
{
    /// <summary>A new list with a copy of every element, in the same order.</summary>
    public static List<T> Copy<T>(this IReadOnlyList<T> source) where T : ICopyable<T>
    {
        var copy = new List<T>(source.Count);
        for (var i = 0; i < source.Count; i++)
            copy.Add(source[i].Copy());
        return copy;
    }
}
