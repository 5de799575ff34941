using System.Diagnostics.CodeAnalysis;

namespace Quorvel.Core;

public enum ObjectPoolType
{
    /// <summary>Creates objects when empty, and keeps no more than it was initialised with.</summary>
    FixedSize = 0,

    /// <summary>Returns null when empty, and keeps everything.</summary>
    Dynamic = 1,

    /// <summary>Creates objects when empty, and keeps everything.</summary>
    AutoExpand = 2,
}

/// <summary>Pools objects for reuse, last in, first out.</summary>
public sealed class ObjectPoolService<T>(ObjectPoolType type) where T : class
{
    readonly Stack<T> stack = new();
    int maxElements;

    public Func<T>? FactoryMethod { get; set; }
    public int Count => stack.Count;
    public bool IsDestroyed { get; private set; }

    /// <summary>Creates objects in advance. Returns false if the pool isn't empty, or if a fixed-size pool was initialised before.</summary>
    public bool Initialize(int numElements)
    {
        if (Count != 0 || (type == ObjectPoolType.FixedSize && maxElements != 0))
            return false;

        for (var i = 0; i < numElements; i++)
            stack.Push(Create());
        maxElements = numElements;
        IsDestroyed = false;
        return true;
    }

    public T? GetObject()
    {
        if (IsDestroyed)
            return null;
        if (stack.TryPop(out var waiting))
            return waiting;

        return type == ObjectPoolType.AutoExpand || (type == ObjectPoolType.FixedSize && maxElements > 0) ? Create() : null;
    }

    public bool AddObject([NotNullWhen(true)] T? obj)
    {
        if (obj is null || IsDestroyed || (type == ObjectPoolType.FixedSize && Count >= maxElements))
            return false;

        stack.Push(obj);
        return true;
    }

    /// <summary>Drops the pooled objects without disposing them.</summary>
    public void Destroy()
    {
        stack.Clear();
        IsDestroyed = true;
    }

    T Create() => FactoryMethod?.Invoke() ?? Activator.CreateInstance<T>();
}
