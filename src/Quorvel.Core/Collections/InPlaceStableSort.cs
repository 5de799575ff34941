using System.Runtime.InteropServices;

namespace Quorvel.Core;

/// <summary>
/// A stable merge sort without allocations (it merges by rotating blocks), with the same result on every machine. Only negative
/// results of the comparer reorder elements.
/// </summary>
public static class InPlaceStableSort<T>
{
    /// <summary>Below this length, insertion sort is faster.</summary>
    const int MergeFrom = 12;

    public static void Sort(List<T> list, Comparison<T> comparer) => Sort(list, comparer, 0, list.Count);

    /// <summary>Sorts the elements in [from, to).</summary>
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

        // Split the longer run in half and the other one where the element at that split belongs, then swap the two inner blocks.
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

    /// <summary>Lower bound: the index of the first element that isn't less than the value.</summary>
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

    /// <summary>Upper bound: the index of the first element greater than the value.</summary>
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

    /// <summary>Moves the first shift elements to the end.</summary>
    static void Rotate(Span<T> items, int shift)
    {
        items[..shift].Reverse();
        items[shift..].Reverse();
        items.Reverse();
    }
}
