using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Pixels on the GPU; without one only the size.</summary>
public class Texture : EngineObject
{
    readonly Texture? stack;
    IGpu? gpu;

    private protected Texture(int width, int height) => (Width, Height) = (width, height);

    internal Texture(int width, int height, TextureUse use, int layers = 1) : this(width, height)
    {
        GpuId = GameLoop.Host?.Gpu?.CreateTexture(width, height, use, layers) ?? 0;
    }

    /// <summary>One layer of a texture that has several.</summary>
    internal Texture(Texture stack, int layer) : this(stack.Width, stack.Height) => (this.stack, Layer) = (stack, layer);

    /// <summary>A plain white surface: what is drawn with it joins any call.</summary>
    public static Texture White { get; } = new(1, 1);

    /// <summary>For shaders that ask a picture what lies where: white all over, or nothing.</summary>
    public static Texture Plain(int size, bool isWhite)
    {
        var texture = new Texture(size, size, TextureUse.Picture);
        byte[] pixels = new byte[size * size * 4];
        Array.Fill(pixels, isWhite ? byte.MaxValue : (byte)0);
        texture.Write(new(0, 0, size, size), pixels);
        return texture;
    }

    /// <summary>Where the white corner of every page lies.</summary>
    internal static readonly Vector2 WhiteUv = new(2f / AtlasPages.PageSize);
    internal bool HasWhiteCorner { get; init; }

    /// <summary>What one call draws from: the layers of a texture share it.</summary>
    internal Texture Stack => stack ?? this;
    internal int Layer { get; }

    public int Width { get; }
    public int Height { get; }

    /// <summary>The GPU's number; 0 without a GPU, and after the window has closed for which it was made.</summary>
    internal uint GpuId
    {
        get => stack != null ? stack.GpuId : gpu == GameLoop.Host?.Gpu ? field : 0;
        private protected set => (gpu, field) = (GameLoop.Host?.Gpu, value);
    }

    /// <param name="area">y downwards from the upper edge.</param>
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

/// <summary>A picture on a page, with what the design says of it. None of it changes with the size at which it was rasterised.</summary>
public sealed class Sprite
{
    /// <summary>A plain white square, one unit wide.</summary>
    public static Sprite White { get; } = new() { Name = "White", Texture = Texture.White, Size = Vector2.One, PixelsPerUnit = 1, Painted = new(0, 0, 1, 1), IsOpaque = true };

    public required string Name { get; init; }
    public required Texture Texture { get; set; }

    /// <summary>Design pixels.</summary>
    public required Vector2 Size { get; init; }
    public float PixelsPerUnit { get; init; } = 100;

    /// <summary>0 to 1 of <see cref="Size"/>, from the lower left.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>Left, top, right, bottom, in design pixels: what stays unstretched when sliced.</summary>
    public Vector4 Border { get; init; }

    /// <summary>On the page, 0 to 1: u of the left, v of the upper, u of the right, v of the lower edge of what is painted.</summary>
    public Vector4 Uv { get; internal set; }

    /// <summary>Where the painted part lies in <see cref="Size"/> (design pixels, from the lower left): empty margins are trimmed.</summary>
    public RectF Painted
    {
        get;
        internal set
        {
            field = value;
            Quad = new((value.X - Pivot.X * Size.X) / PixelsPerUnit, (value.Y - Pivot.Y * Size.Y) / PixelsPerUnit, value.Width / PixelsPerUnit, value.Height / PixelsPerUnit);
        }
    }

    /// <summary>The painted part in units, around the pivot.</summary>
    internal RectF Quad { get; private set; }

    /// <summary>Nothing shines through anywhere.</summary>
    internal bool IsOpaque { get; set; }
}
