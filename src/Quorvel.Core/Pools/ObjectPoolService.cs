using System.Diagnostics.CodeAnalysis;

namespace Quorvel.Core;

public enum ObjectPoolType
{
    /// <summary>Makes what is missing, keeps no more than it began with.</summary>
    FixedSize = 0,

    /// <summary>Hands out only what it holds, keeps everything.</summary>
    Dynamic = 1,

    /// <summary>Makes what is missing, keeps everything.</summary>
    AutoExpand = 2,
}

/// <summary>Keeps objects for the next use: the one returned last is taken first.</summary>
public sealed class ObjectPoolService<T>(ObjectPoolType type) where T : class
{
    readonly Stack<T> stack = new();
    int maxElements;

    public Func<T>? FactoryMethod { get; set; }
    public int Count => stack.Count;
    public bool IsDestroyed { get; private set; }

    /// <summary>Makes objects in advance. Refused while the pool holds some, and a second time for a fixed size.</summary>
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

    /// <summary>Forgets the waiting objects; ending them is up to their owner.</summary>
    public void Destroy()
    {
        stack.Clear();
        IsDestroyed = true;
    }

    T Create() => FactoryMethod?.Invoke() ?? Activator.CreateInstance<T>();
}
