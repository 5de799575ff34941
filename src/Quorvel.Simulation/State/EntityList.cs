using System.Collections;

namespace Quorvel.Simulation;

/// <summary>The entities of one type in order of addition. The numbers of their ids are stored contiguously, because behaviours search by id constantly.</summary>
public sealed class EntityList<T> : IReadOnlyList<T> where T : Entity
{
    T[] items = [];

    [Transient]
    int[] idValues = [];

    public int Count { get; private set; }

    public T this[int index] => index < Count ? items[index] : throw new ArgumentOutOfRangeException(nameof(index));

    internal ReadOnlySpan<T> Items => new(items, 0, Count);

    public void Add(T entity)
    {
        if (Count == items.Length)
        {
            Array.Resize(ref items, Math.Max(8, Count * 2));
            Array.Resize(ref idValues, items.Length);
        }

        items[Count] = entity;
        idValues[Count] = entity.EntityId.Value;
        Count++;
    }

    public void RemoveAt(int index)
    {
        Count--;
        Array.Copy(items, index + 1, items, index, Count - index);
        Array.Copy(idValues, index + 1, idValues, index, Count - index);
        items[Count] = null!;
    }

    public void Clear()
    {
        Array.Clear(items, 0, Count);
        Count = 0;
    }

    /// <summary>The index of the last entity with this id, or −1.</summary>
    public int IndexOf(EntityId entityId)
    {
        for (var end = Count; ;)
        {
            var index = idValues.AsSpan(0, end).LastIndexOf(entityId.Value);
            if (index < 0 || items[index].EntityId == entityId)
                return index;
            end = index;
        }
    }

    public T? Find(EntityId entityId)
    {
        var index = IndexOf(entityId);
        return index < 0 ? null : items[index];
    }

    public EntityList<T> Copy()
    {
        var copy = new EntityList<T> { items = new T[items.Length], idValues = idValues.AsSpan().ToArray(), Count = Count };
        for (var i = 0; i < Count; i++)
            copy.items[i] = (T)items[i].Copy();
        return copy;
    }

    /// <summary>Allocation-free when called on the list itself instead of an interface.</summary>
    public Enumerator GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(EntityList<T> list) : IEnumerator<T>
    {
        int index = -1;

        public readonly T Current => list.items[index];
        readonly object IEnumerator.Current => Current;

        public bool MoveNext() => ++index < list.Count;
        public void Reset() => index = -1;

        public readonly void Dispose()
        {
        }
    }
}
