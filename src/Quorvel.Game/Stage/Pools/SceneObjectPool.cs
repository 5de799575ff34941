using Quorvel.Engine;

namespace Quorvel.Pools;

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
