using Quorvel.Engine;

namespace Quorvel.Pools;

/// <summary>A pool of render textures of the same size. Unused ones take no memory.</summary>
public sealed class RenderTexturePool : BaseObjectPool<RenderTexture>
{
    readonly int width, height;

    public RenderTexturePool(int width, int height, int minimumItemAmount = 0) : base(minimumItemAmount)
    {
        (this.width, this.height) = (width, height);
        InitializePool();
    }

    protected override RenderTexture CreatePooledObject() => new(width, height);
    protected override void Activate(RenderTexture item) => item.Create();
    protected override void Deactivate(RenderTexture item) => item.Release();
}
