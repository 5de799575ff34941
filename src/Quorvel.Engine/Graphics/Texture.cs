using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Pixels on the GPU; without a GPU, only their size.</summary>
public class Texture : EngineObject
{
    readonly Texture? stack;
    IGpu? gpu;

    private protected Texture(int width, int height) => (Width, Height) = (width, height);

    internal Texture(int width, int height, TextureUse use, int layers = 1) : this(width, height)
    {
        GpuId = GameLoop.Host?.Gpu?.CreateTexture(width, height, use, layers) ?? 0;
    }

    /// <summary>Represents one layer of a texture that has several.</summary>
    internal Texture(Texture stack, int layer) : this(stack.Width, stack.Height) => (this.stack, Layer) = (stack, layer);

    /// <summary>Plain white, for drawing without a picture. It can join any draw call.</summary>
    public static Texture White { get; } = new(1, 1);

    /// <summary>A mask for shaders, white or transparent all over.</summary>
    public static Texture Plain(int size, bool isWhite)
    {
        var texture = new Texture(size, size, TextureUse.Picture);
        byte[] pixels = new byte[size * size * 4];
        Array.Fill(pixels, isWhite ? byte.MaxValue : (byte)0);
        texture.Write(new(0, 0, size, size), pixels);
        return texture;
    }

    /// <summary>A point in the white corner that every page has.</summary>
    internal static readonly Vector2 WhiteUv = new(2f / AtlasPages.PageSize);
    internal bool HasWhiteCorner { get; init; }

    /// <summary>The texture that draw calls bind: all layers of a texture share it.</summary>
    internal Texture Stack => stack ?? this;
    internal int Layer { get; }

    public int Width { get; }
    public int Height { get; }

    /// <summary>The GPU's id; 0 without a GPU, or once the window that it was created for has closed.</summary>
    internal uint GpuId
    {
        get => stack != null ? stack.GpuId : gpu == GameLoop.Host?.Gpu ? field : 0;
        private protected set => (gpu, field) = (GameLoop.Host?.Gpu, value);
    }

    /// <param name="area">In pixels, y downwards from the upper edge.</param>
    /// <param name="pixels">Premultiplied RGBA, row by row from the top.</param>
    internal void Write(RectInt area, ReadOnlySpan<byte> pixels)
    {
        if (GpuId != 0 && !pixels.IsEmpty) GameLoop.Host.Gpu!.Write(GpuId, Layer, area, pixels);
    }

    internal override void OnDestruction()
    {
        if (stack != null) return;
        if (GpuId != 0) GameLoop.Host.Gpu!.DeleteTexture(GpuId);
        GpuId = 0;
    }
}

/// <summary>A picture on a page, with its layout in design pixels, which doesn't depend on the size at which it was rasterised.</summary>
public sealed class Sprite
{
    /// <summary>A plain white square, one unit wide.</summary>
    public static Sprite White { get; } = new() { Name = "White", Texture = Texture.White, Size = Vector2.One, PixelsPerUnit = 1, Painted = new(0, 0, 1, 1), IsOpaque = true };

    public required string Name { get; init; }
    public required Texture Texture { get; set; }

    /// <summary>In design pixels.</summary>
    public required Vector2 Size { get; init; }
    public float PixelsPerUnit { get; init; } = 100;

    /// <summary>Relative to <see cref="Size"/>, 0 to 1 from the lower-left corner.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>The left, top, right and bottom margins that stay unstretched when sliced, in design pixels.</summary>
    public Vector4 Border { get; init; }

    /// <summary>The edges of the painted area on its page, 0 to 1: left u, upper v, right u, lower v.</summary>
    public Vector4 Uv { get; internal set; }

    /// <summary>The painted area, without empty margins, in design pixels from the lower-left corner.</summary>
    public RectF Painted
    {
        get;
        internal set
        {
            field = value;
            Quad = new((value.X - Pivot.X * Size.X) / PixelsPerUnit, (value.Y - Pivot.Y * Size.Y) / PixelsPerUnit, value.Width / PixelsPerUnit, value.Height / PixelsPerUnit);
        }
    }

    /// <summary>The painted area in world units, relative to the pivot.</summary>
    internal RectF Quad { get; private set; }

    /// <summary>Whether every pixel is opaque.</summary>
    internal bool IsOpaque { get; set; }
}
