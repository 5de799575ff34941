using Quorvel.Engine;

namespace Quorvel.Pools;

/// <summary>A pool of copies of a template. If a container is given, it injects their services.</summary>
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
