using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Pools;

/// <summary>Lends objects that are seen in numbers, so that none is made and destroyed for every use.</summary>
public abstract class BaseObjectPool<T>(int minimumItemAmount) where T : EngineObject
{
    readonly ObjectPoolService<T> poolService = new(ObjectPoolType.AutoExpand);

    // In the order in which they were lent.
    readonly OrderedDictionary<int, T> activeObjects = new(minimumItemAmount);

    /// <summary>Derived pools call it when they know what to make.</summary>
    protected void InitializePool()
    {
        poolService.FactoryMethod = () =>
        {
            var made = CreatePooledObject();
            Deactivate(made);
            return made;
        };
        poolService.Initialize(minimumItemAmount);
    }

    protected abstract T CreatePooledObject();
    protected virtual void Activate(T item) { }
    protected virtual void Deactivate(T item) { }
    protected virtual void DestroyObject(T item) => EngineObject.Destroy(item);

    public T GetPooledObject()
    {
        var item = poolService.GetObject() ?? throw new InvalidOperationException("The pool has been released.");
        activeObjects.Add(item.InstanceId, item);
        Activate(item);
        return item;
    }

    public void ReturnPooledObject(T? item)
    {
        if (!item.IsAlive())
            return;
        if (!activeObjects.Remove(item!.InstanceId))
        {
            Diagnostics.Error(
                $"Tried to return an object: {item.Name} that was not active in this pool. Please check if you use the same pool for instance and release",
                item);
            return;
        }
        Deactivate(item);
        poolService.AddObject(item);
    }

    public IReadOnlyCollection<T> GetActiveObjects() => activeObjects.Values;

    /// <summary>Lends more until there are as many.</summary>
    public IReadOnlyCollection<T> GetActiveObjects(int requiredObjectCount)
    {
        while (activeObjects.Count < requiredObjectCount)
            GetPooledObject();
        return activeObjects.Values;
    }

    public void ReturnAllPooledObjects()
    {
        foreach (var item in activeObjects.Values)
        {
            if (!item.IsAlive())
                continue;
            Deactivate(item);
            poolService.AddObject(item);
        }
        activeObjects.Clear();
    }

    /// <summary>The end of the pool and of everything that it made.</summary>
    public void Release()
    {
        ReturnAllPooledObjects();
        while (poolService.Count > 0)
            DestroyObject(poolService.GetObject()!);
        poolService.Destroy();
    }
}
