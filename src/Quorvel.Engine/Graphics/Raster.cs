using System.Numerics;
using SkiaSharp;

namespace Quorvel.Engine;

[Flags]
enum Edges { None, Left = 1, Top = 2, Right = 4, Bottom = 8 }

/// <summary>The painted part of a picture as premultiplied pixels, without empty margins.</summary>
/// <param name="Bitmap">Unmanaged: in managed memory, loading a scene would leave tens of megabytes of garbage, uncollected until the next scene.</param>
/// <param name="Painted">In design pixels, from the picture's lower-left corner.</param>
/// <param name="Touched">The picture's edges that are painted, where a neighbour may join.</param>
sealed record Raster(SKBitmap Bitmap, RectF Painted, Edges Touched, bool IsOpaque) : IDisposable
{
    public int Width => Bitmap.Width;
    public int Height => Bitmap.Height;
    public ReadOnlySpan<byte> Pixels => Bitmap.GetPixelSpan();

    public void Dispose() => Bitmap.Dispose();

    /// <summary>Paints a whole number of pixels, as close to the wanted scale as possible, so that tiles join without seams.</summary>
    public static unsafe Raster Paint(SKPicture drawing, Vector2 corner, Vector2 size, float scale)
    {
        int w = Math.Max(1, (int)MathF.Round(size.X * scale)), h = Math.Max(1, (int)MathF.Round(size.Y * scale));
        using var bitmap = CreateBitmap(w, h);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(w / size.X, h / size.Y);
            canvas.Translate(-corner.X, -corner.Y);
            canvas.DrawPicture(drawing);
        }
        var all = new ReadOnlySpan<uint>((void*)bitmap.GetPixels(), w * h);

        int top = 0, bottom = h, left = w, right = 0;
        while (top < h && IsEmpty(all.Slice(top * w, w))) top++;
        if (top == h) return new(CreateBitmap(1, 1), new(0, 0, size.X / w, size.Y / h), Edges.None, false);
        while (IsEmpty(all.Slice((bottom - 1) * w, w))) bottom--;
        for (int y = top; y < bottom; y++)
        {
            var row = all.Slice(y * w, w);
            for (int x = 0; x < left; x++) if (row[x] >> 24 != 0) left = x;
            for (int x = w - 1; x >= right; x--) if (row[x] >> 24 != 0) right = x + 1;
        }

        int width = right - left, height = bottom - top;
        var painted = CreateBitmap(width, height);
        var into = new Span<uint>((void*)painted.GetPixels(), width * height);
        uint together = 0xFF000000;
        for (int y = 0; y < height; y++)
        {
            var row = all.Slice((top + y) * w + left, width);
            row.CopyTo(into[(y * width)..]);
            foreach (uint p in row) together &= p;
        }
        var touched = (left == 0 ? Edges.Left : 0) | (top == 0 ? Edges.Top : 0) | (right == w ? Edges.Right : 0) | (bottom == h ? Edges.Bottom : 0);
        float unitX = size.X / w, unitY = size.Y / h;
        return new(painted, new(left * unitX, (h - bottom) * unitY, width * unitX, height * unitY), touched, together == 0xFF000000);

        static bool IsEmpty(ReadOnlySpan<uint> row) => !row.ContainsAnyExcept(0u);
    }

    public static SKBitmap CreateBitmap(int width, int height)
    {
        var empty = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        empty.Erase(SKColors.Transparent);
        return empty;
    }
}
