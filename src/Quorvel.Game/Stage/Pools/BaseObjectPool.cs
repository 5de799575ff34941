using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Pools;

/// <summary>A pool for frequently used objects, so that they need not be created and destroyed for every use.</summary>
public abstract class BaseObjectPool<T>(int minimumItemAmount) where T : EngineObject
{
    readonly ObjectPoolService<T> poolService = new(ObjectPoolType.AutoExpand);

    // In the order in which they were taken from the pool.
    readonly OrderedDictionary<int, T> activeObjects = new(minimumItemAmount);

    /// <summary>Derived constructors call it once <see cref="CreatePooledObject"/> can run.</summary>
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

    /// <summary>Takes more objects from the pool until at least this many are active.</summary>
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

    /// <summary>Destroys the pool and all objects that it created.</summary>
    public void Release()
    {
        ReturnAllPooledObjects();
        while (poolService.Count > 0)
            DestroyObject(poolService.GetObject()!);
        poolService.Destroy();
    }
}
