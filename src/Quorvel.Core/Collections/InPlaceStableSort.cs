using System.Runtime.InteropServices;

namespace Quorvel.Core;

/// <summary>
/// Sorts a list so that equal elements keep their order, on every machine alike, and without memory of its own: halves are
/// merged by turning blocks around. An element comes first only when the comparer says less than zero.
/// </summary>
public static class InPlaceStableSort<T>
{
    /// <summary>Below this length, moving elements one by one is faster.</summary>
    const int MergeFrom = 12;

    public static void Sort(List<T> list, Comparison<T> comparer) => Sort(list, comparer, 0, list.Count);

    /// <summary>Leaves alone what lies before from, and to with all that follows it.</summary>
    public static void Sort(List<T> list, Comparison<T> comparer, int from, int to) =>
        Sort(CollectionsMarshal.AsSpan(list)[from..to], comparer);

    static void Sort(Span<T> items, Comparison<T> comparer)
    {
        if (items.Length < MergeFrom)
        {
            InsertSort(items, comparer);
            return;
        }

        var middle = items.Length / 2;
        Sort(items[..middle], comparer);
        Sort(items[middle..], comparer);
        Merge(items, middle, comparer);
    }

    static void InsertSort(Span<T> items, Comparison<T> comparer)
    {
        for (var i = 1; i < items.Length; i++)
        {
            for (var j = i; j > 0 && comparer(items[j], items[j - 1]) < 0; j--)
                (items[j], items[j - 1]) = (items[j - 1], items[j]);
        }
    }

    /// <summary>Merges the sorted runs before and after the pivot.</summary>
    static void Merge(Span<T> items, int pivot, Comparison<T> comparer)
    {
        var rightLength = items.Length - pivot;
        if (pivot == 0 || rightLength == 0)
            return;

        if (items.Length == 2)
        {
            InsertSort(items, comparer);
            return;
        }

        // The longer run is cut in half, the other one where that half's border belongs; the two inner blocks change places.
        int firstCut, secondCut;
        if (pivot > rightLength)
        {
            firstCut = pivot / 2;
            secondCut = pivot + Lower(items[pivot..], items[firstCut], comparer);
        }
        else
        {
            secondCut = pivot + (rightLength / 2);
            firstCut = Upper(items[..pivot], items[secondCut], comparer);
        }

        Rotate(items[firstCut..secondCut], pivot - firstCut);
        var middle = firstCut + secondCut - pivot;
        Merge(items[..middle], firstCut, comparer);
        Merge(items[middle..], pivot - firstCut, comparer);
    }

    /// <summary>The first place whose element does not come before the value.</summary>
    static int Lower(ReadOnlySpan<T> items, T value, Comparison<T> comparer)
    {
        var from = 0;
        for (var length = items.Length; length > 0;)
        {
            var half = length / 2;
            if (comparer(items[from + half], value) < 0)
            {
                from += half + 1;
                length -= half + 1;
            }
            else
            {
                length = half;
            }
        }

        return from;
    }

    /// <summary>The first place whose element comes after the value.</summary>
    static int Upper(ReadOnlySpan<T> items, T value, Comparison<T> comparer)
    {
        var from = 0;
        for (var length = items.Length; length > 0;)
        {
            var half = length / 2;
            if (comparer(value, items[from + half]) < 0)
            {
                length = half;
            }
            else
            {
                from += half + 1;
                length -= half + 1;
            }
        }

        return from;
    }

    /// <summary>The first elements, as many as the shift says, go behind the others.</summary>
    static void Rotate(Span<T> items, int shift)
    {
        items[..shift].Reverse();
        items[shift..].Reverse();
        items.Reverse();
    }
}
