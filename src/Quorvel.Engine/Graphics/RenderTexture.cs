namespace Quorvel.Engine;

/// <summary>A texture that cameras draw into. It takes no GPU memory before its first use.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height)
{
    /// <summary>The last frame in which something showed this texture: cameras don't draw into textures that aren't shown.</summary>
    internal int ShownInFrame { get; set; } = -1;

    public bool IsCreated => GpuId != 0;

    public void Create()
    {
        if (GpuId == 0) GpuId = GameLoop.Host.Gpu?.CreateTexture(Width, Height, TextureUse.Target) ?? 0;
    }

    /// <summary>Frees the GPU memory; the next use allocates it again.</summary>
    public void Release() => OnDestruction();
}
