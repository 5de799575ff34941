namespace Quorvel.Engine;

/// <summary>A picture that cameras draw into. It takes no GPU memory before it is used.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height)
{
    /// <summary>The frame in which something showed it: nobody draws into a texture that nobody sees.</summary>
    internal int ShownInFrame { get; set; } = -1;

    public bool IsCreated => GpuId != 0;

    public void Create()
    {
        if (GpuId == 0) GpuId = GameLoop.Host.Gpu?.CreateTexture(Width, Height, TextureUse.Target) ?? 0;
    }

    /// <summary>Gives the memory back; the next use takes it again.</summary>
    public void Release() => OnDestruction();
}
