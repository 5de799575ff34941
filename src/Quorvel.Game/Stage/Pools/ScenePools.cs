using Quorvel.Engine;

namespace Quorvel.Pools;

/// <summary>Copies of a template, by a component on them. With a container they get their services.</summary>
public sealed class ComponentPool<T> : BaseObjectPool<T> where T : Component
{
    readonly Container? container;
    readonly SceneObject template;

    public ComponentPool(Container? container, SceneObject template, Transform? parent = null, int minimumItemAmount = 0)
        : base(minimumItemAmount)
    {
        this.container = container;
        this.template = template;
        Parent = parent;
        InitializePool();
    }

    public Transform? Parent { get; }

    protected override T CreatePooledObject()
    {
        var copy = container?.Instantiate(template, Parent) ?? template.Clone(Parent);
        return copy.Find<T>(Search.Children, inactive: true)
            ?? throw new InvalidOperationException($"The template '{template.Name}' has no {typeof(T).Name}.");
    }

    protected override void Activate(T item) => item.Owner.SetActive(true);
    protected override void Deactivate(T item) => item.Owner.SetActive(false);
    protected override void DestroyObject(T item) => EngineObject.Destroy(item.Owner);
}

/// <inheritdoc cref="ComponentPool{T}"/>
public sealed class SceneObjectPool : BaseObjectPool<SceneObject>
{
    readonly Container? container;
    readonly SceneObject template;
    readonly Transform? parent;

    public SceneObjectPool(Container? container, SceneObject template, Transform? parent = null, int minimumItemAmount = 0)
        : base(minimumItemAmount)
    {
        this.container = container;
        this.template = template;
        this.parent = parent;
        InitializePool();
    }

    protected override SceneObject CreatePooledObject() => container?.Instantiate(template, parent) ?? template.Clone(parent);
    protected override void Activate(SceneObject item) => item.SetActive(true);
    protected override void Deactivate(SceneObject item) => item.SetActive(false);
}

/// <summary>One pool for each template, found by the template's name.</summary>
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
