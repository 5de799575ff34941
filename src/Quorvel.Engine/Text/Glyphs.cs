using System.Numerics;
using SkiaSharp;

namespace Quorvel.Engine;

/// <summary>A glyph, drawn in white on an atlas page.</summary>
/// <param name="Offset">From the pen to the lower-left corner, in pixels.</param>
sealed record Glyph(AtlasPlace Place, Vector2 Offset)
{
    /// <summary>For glyphs without pixels, such as spaces.</summary>
    internal static readonly Glyph Empty = new(default, default);
    internal Vector2 Size => new(Place.Area.Width, Place.Area.Height);
}

/// <summary>
/// Rasterises every glyph once for each size in use, which is sharper than one image for all sizes and much faster to create.
/// Outline and fill are separate images, so that the outline of one glyph never covers its neighbour.
/// </summary>
static class Glyphs
{
    internal const int LargestSize = 200;

    /// <summary>The cache is cleared once its glyphs have this many pixels in total, which is four pages.</summary>
    const int MostPixels = 4 * AtlasPages.PageSize * AtlasPages.PageSize;

    /// <summary>The width added to bold glyphs, relative to their size. There are no bold fonts.</summary>
    const float BoldStroke = 0.05f;

    /// <param name="Outline">0 for the fill.</param>
    readonly record struct Key(string Font, ushort Glyph, int Size, float Outline, float Shadow, bool IsBold);

    static readonly Dictionary<Key, Glyph> made = [];
    static readonly Dictionary<string, SKFont> fonts = [];
    static readonly SKPaint paint = new() { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round };
    static int pixels;

    /// <summary>Incremented when the cache is cleared, which invalidates all text meshes.</summary>
    internal static int Generation { get; private set; }

    /// <param name="rim">The style whose outline is wanted, or null for the fill.</param>
    internal static Glyph Get(string font, ushort glyph, int size, TextStyle? rim, bool isBold)
    {
        var key = new Key(font, glyph, size, rim?.Outline ?? 0, rim?.Shadow ?? 0, isBold);
        if (!made.TryGetValue(key, out var g)) made[key] = g = Paint(key);
        return g;
    }

    static Glyph Paint(in Key key)
    {
        if (!fonts.TryGetValue(key.Font, out var font))
        {
            var typeface = SKTypeface.FromFile(FontMetrics.PathOf(key.Font)) ?? throw new FileNotFoundException($"There is no font '{key.Font}'.");
            fonts[key.Font] = font = new(typeface) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };
        }
        font.Size = key.Size;
        using var path = font.GetGlyphPath(key.Glyph);
        if (path == null || path.IsEmpty) return Glyph.Empty;

        float stroke = (key.Outline + (key.IsBold ? BoldStroke / 2 : 0)) * key.Size, shadow = MathF.Round(key.Shadow * key.Size);
        var box = path.TightBounds;
        box.Inflate(stroke, stroke);
        box.Bottom += shadow;
        int left = (int)MathF.Floor(box.Left), top = (int)MathF.Floor(box.Top), width = (int)MathF.Ceiling(box.Right) - left, height = (int)MathF.Ceiling(box.Bottom) - top;
        Vector2 offset = new(left, -(top + height));
        pixels += width * height;
        if (GameLoop.Host.Gpu == null) return new(AtlasPages.Pictures.Add(width, height, default), offset);

        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        (paint.Style, paint.StrokeWidth) = (stroke > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill, stroke * 2);
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(-left, -top);
        canvas.DrawPath(path, paint);
        if (shadow > 0)
        {
            canvas.Translate(0, shadow);
            canvas.DrawPath(path, paint);
        }
        canvas.Flush();
        return new(AtlasPages.Pictures.Add(width, height, bitmap.GetPixelSpan()), offset);
    }

    /// <summary>Called before a frame is drawn. Clears the whole cache when it is full, since it isn't known which glyphs are still in use.</summary>
    internal static void MakeRoom()
    {
        if (pixels < MostPixels) return;
        foreach (var g in made.Values)
            if (g != Glyph.Empty) AtlasPages.Pictures.Remove(g.Place);
        made.Clear();
        pixels = 0;
        Generation++;
    }

    [OnEngineStart]
    internal static void Reset()
    {
        made.Clear();
        foreach (var f in fonts.Values)
        {
            f.Typeface.Dispose();
            f.Dispose();
        }
        fonts.Clear();
        pixels = 0;
        Generation++;
    }
}
