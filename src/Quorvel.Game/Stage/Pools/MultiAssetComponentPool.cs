using Quorvel.Engine;

namespace Quorvel.Pools;

/// <summary>A set of pools, one per template, keyed by the template's name.</summary>
public sealed class MultiAssetComponentPool<T> where T : Component
{
    readonly Dictionary<string, ComponentPool<T>> poolsByAddress = [];
    readonly Container? container;
    readonly Transform? parent;

    public MultiAssetComponentPool(Container? container, Transform? parent, SceneObject defaultTemplate, int minimumItemAmount)
    {
        this.container = container;
        this.parent = parent;
        AddPool(defaultTemplate, minimumItemAmount);
    }

    ComponentPool<T> AddPool(SceneObject template, int minimumItemAmount)
    {
        var pool = new ComponentPool<T>(container, template, parent, minimumItemAmount);
        poolsByAddress.Add(template.Name, pool);
        return pool;
    }

    public T GetPooledObject(SceneObject template) =>
        (poolsByAddress.GetValueOrDefault(template.Name) ?? AddPool(template, 0)).GetPooledObject();

    public IEnumerable<T> GetActiveObjects() => poolsByAddress.Values.SelectMany(pool => pool.GetActiveObjects());

    public void ReturnAllPooledObjects()
    {
        foreach (var pool in poolsByAddress.Values)
            pool.ReturnAllPooledObjects();
    }

    public void Release()
    {
        foreach (var pool in poolsByAddress.Values)
            pool.Release();
        poolsByAddress.Clear();
    }
}
