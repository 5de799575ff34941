namespace Quorvel.Engine;

public enum TextureUse
{
    /// <summary>For many pictures, each with a border of its own: none reaches the edge.</summary>
    Page,

    /// <summary>For pictures that are mostly shown at half their size or less.</summary>
    PageWithMipmaps,

    /// <summary>One picture from edge to edge.</summary>
    Picture,

    /// <summary>Goes on from the start beyond its edges.</summary>
    Repeated,
    Target
}

/// <summary>The graphics card as the engine needs it. Main thread only.</summary>
public interface IGpu
{
    /// <param name="layers">Surfaces of this size under one number: one call draws from all of them.</param>
    uint CreateTexture(int width, int height, TextureUse use, int layers = 1);

    /// <summary>Writes premultiplied RGBA, row by row from the top. Before the drawing of a frame, else it waits for the drawing.</summary>
    void Write(uint texture, int layer, RectInt area, ReadOnlySpan<byte> pixels);
    void DeleteTexture(uint texture);

    /// <summary>The play area as it has been drawn: opaque RGBA, row by row from the top.</summary>
    byte[] ReadScreen();

    /// <summary>Draws a whole frame; the host shows it.</summary>
    internal void Draw(DrawList frame);
}
