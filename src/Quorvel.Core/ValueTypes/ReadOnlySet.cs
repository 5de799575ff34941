using System.Collections;

namespace Quorvel.Core;

/// <summary>A read-only view of a set, which reflects later changes to it.</summary>
public sealed class ReadOnlySet<T>(ISet<T> set) : IReadOnlySet<T>, IEquatable<ReadOnlySet<T>>
{
    readonly ISet<T> set = set;

    public int Count => set.Count;
    public bool IsReadOnly => true;

    public static bool operator ==(ReadOnlySet<T>? left, ReadOnlySet<T>? right) => left is null ? right is null : left.Equals(right);
    public static bool operator !=(ReadOnlySet<T>? left, ReadOnlySet<T>? right) => !(left == right);

    public bool Contains(T item) => set.Contains(item);
    public bool IsProperSubsetOf(IEnumerable<T> other) => set.IsProperSubsetOf(other);
    public bool IsProperSupersetOf(IEnumerable<T> other) => set.IsProperSupersetOf(other);
    public bool IsSubsetOf(IEnumerable<T> other) => set.IsSubsetOf(other);
    public bool IsSupersetOf(IEnumerable<T> other) => set.IsSupersetOf(other);
    public bool Overlaps(IEnumerable<T> other) => set.Overlaps(other);
    public bool SetEquals(IEnumerable<T> other) => set.SetEquals(other);

    public IEnumerator<T> GetEnumerator() => set.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public bool Equals(ReadOnlySet<T>? other) => other is not null && (ReferenceEquals(this, other) || set.Equals(other.set));
    public override bool Equals(object? obj) => Equals(obj as ReadOnlySet<T>);
    public override int GetHashCode() => set.GetHashCode();
}
