namespace Quorvel.Engine;

public enum TextureUse
{
    /// <summary>Holds many pictures, each with its own border, so that none reaches the edge.</summary>
    Page,

    /// <summary>Holds pictures that are mostly shown at half their size or less.</summary>
    PageWithMipmaps,

    /// <summary>Holds one picture from edge to edge.</summary>
    Picture,

    /// <summary>Repeats beyond its edges.</summary>
    Repeated,
    Target
}

/// <summary>The GPU operations that the engine needs. Main thread only.</summary>
public interface IGpu
{
    /// <param name="layers">Layers of the same size, all of which one draw call can use.</param>
    uint CreateTexture(int width, int height, TextureUse use, int layers = 1);

    /// <summary>Writes premultiplied RGBA, row by row from the top. Call it before a frame is drawn, or it blocks until the GPU is done.</summary>
    void Write(uint texture, int layer, RectInt area, ReadOnlySpan<byte> pixels);
    void DeleteTexture(uint texture);

    /// <summary>The drawn play area: opaque RGBA, row by row from the top.</summary>
    byte[] ReadScreen();

    /// <summary>Draws a whole frame; the host shows it.</summary>
    internal void Draw(DrawList frame);
}
