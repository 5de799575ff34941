using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvel.Engine;

/// <summary>The area that a picture occupies on a page.</summary>
/// <param name="Area">In pixels, y downwards from the page's upper edge.</param>
public readonly record struct AtlasPlace(Texture Page, RectInt Area)
{
    /// <summary>In the format of <see cref="Sprite.Uv"/>.</summary>
    public Vector4 Uv => new((float)Area.X / Page.Width, (float)Area.Y / Page.Height, (float)Area.XMax / Page.Width, (float)Area.YMax / Page.Height);
}

/// <summary>
/// Packs many small pictures into few large pages, which are the layers of one texture, so that one draw call can use them all.
/// Without a GPU it assigns places all the same, but stores no pixels.
/// </summary>
public sealed class AtlasPages
{
    /// <summary>The last page is half empty on average, so smaller pages waste less.</summary>
    public const int PageSize = 1024;

    /// <summary>Larger pictures, such as backdrops, get their own texture: they would fill most of a page, and have a draw call of their own anyway.</summary>
    const int LargestArea = PageSize * PageSize / 4;

    readonly List<(Texture Texture, PageRoom Room)> pages = [];
    readonly TextureUse use;
    readonly int border, evening;

    /// <summary>Pictures of the user interface, icons and glyphs.</summary>
    public static AtlasPages Pictures { get; private set; } = new(TextureUse.Page);

    /// <summary>Figures, which the board shows at less than half their size.</summary>
    public static AtlasPages Figures { get; private set; } = new(TextureUse.PageWithMipmaps);

    [OnEngineStart]
    internal static void Reset()
    {
        Pictures = new(TextureUse.Page);
        Figures = new(TextureUse.PageWithMipmaps);
    }

    AtlasPages(TextureUse use)
    {
        this.use = use;
        // A stack allocates all its memory at once. At full scale, an evening of play fills this many pages.
        (border, evening) = use == TextureUse.PageWithMipmaps ? (2, 11) : (1, 22);
    }

    public int Count => pages.Count;

    /// <param name="pixels">Premultiplied RGBA, row by row from the top; empty to only reserve the place.</param>
    public AtlasPlace Add(int width, int height, ReadOnlySpan<byte> pixels) => Add(width, height, pixels, Edges.None);

    /// <param name="goesOn">Edges where a neighbour may join. There the outermost pixels are repeated into the border, to avoid seams.</param>
    internal AtlasPlace Add(int width, int height, ReadOnlySpan<byte> pixels, Edges goesOn)
    {
        int w = width + border * 2, h = height + border * 2;
        if (Math.Max(w, h) > PageSize || w * h > LargestArea)
        {
            var own = new Texture(width, height, TextureUse.Picture);
            own.Write(new(0, 0, width, height), pixels);
            return new(own, new(0, 0, width, height));
        }

        foreach (var (page, free) in pages)
            if (free.Take(w, h) is { } at) return Put(page, at.X, at.Y, width, height, pixels, goesOn);
        var (texture, room) = NewPage();
        var first = room.Take(w, h)!.Value;
        return Put(texture, first.X, first.Y, width, height, pixels, goesOn);
    }

    /// <summary>A page whose white corner plain colours can use.</summary>
    internal Texture First => pages.Count > 0 ? pages[0].Texture : NewPage().Texture;

    (Texture Texture, PageRoom Room) NewPage()
    {
        const int White = 4;
        // Few pages are needed beyond the first stack, so each of them gets a texture of its own.
        int first = (int)MathF.Ceiling(evening * SpriteLoader.Scale * SpriteLoader.Scale), layer = pages.Count < first ? pages.Count : 0;
        var stack = layer == 0 ? new(PageSize, PageSize, use, pages.Count == 0 ? first : 1) : pages[^1].Texture.Stack;
        var page = (Texture: new Texture(stack, layer) { HasWhiteCorner = true }, Room: new PageRoom(PageSize));
        page.Room.Take(White, White);
        Span<byte> white = stackalloc byte[White * White * 4];
        white.Fill(255);
        page.Texture.Write(new(0, 0, White, White), white);
        pages.Add(page);
        return page;
    }

    /// <summary>Frees a place, whose pixels must no longer be shown.</summary>
    public void Remove(in AtlasPlace place)
    {
        foreach (var (texture, room) in pages)
            if (texture == place.Page) { room.Return(place.Area.X - border, place.Area.Y - border, place.Area.Width + border * 2, place.Area.Height + border * 2); return; }
        EngineObject.DestroyNow(place.Page);
    }

    AtlasPlace Put(Texture page, int x, int y, int width, int height, ReadOnlySpan<byte> pixels, Edges goesOn)
    {
        if (!pixels.IsEmpty && page.GpuId != 0)
        {
            // The border is written too, as the place may have held another picture.
            int w = PageRoom.RoundUp(width + border * 2), h = PageRoom.RoundUp(height + border * 2);
            using var framed = Raster.CreateBitmap(w, h);
            var all = MemoryMarshal.Cast<byte, uint>(framed.GetPixelSpan());
            var from = MemoryMarshal.Cast<byte, uint>(pixels);
            int above = goesOn.HasFlag(Edges.Top) ? border : 0, below = goesOn.HasFlag(Edges.Bottom) ? border : 0;
            for (int row = -above; row < height + below; row++)
            {
                var line = from.Slice(Math.Clamp(row, 0, height - 1) * width, width);
                var to = all.Slice((row + border) * w, w);
                line.CopyTo(to[border..]);
                if (goesOn.HasFlag(Edges.Left)) to[..border].Fill(line[0]);
                if (goesOn.HasFlag(Edges.Right)) to.Slice(border + width, border).Fill(line[^1]);
            }
            page.Write(new(x, y, w, h), framed.GetPixelSpan());
        }
        return new(page, new(x + border, y + border, width, height));
    }
}

/// <summary>The free space of a page, one bit per small cell. Pictures fit into any gap, and free their cells when removed.</summary>
sealed class PageRoom(int size)
{
    /// <summary>Two mipmap levels halve the page twice, so places begin at multiples of 4; otherwise neighbours would bleed in.</summary>
    const int Grid = 4;
    const int Bits = 64;

    readonly int words = size / Grid / Bits;
    readonly ulong[] taken = new ulong[size / Grid * size / Grid / Bits], blocked = new ulong[size / Grid * size / Grid / Bits];

    /// <summary>Takes the topmost place that fits, and there the leftmost.</summary>
    public (int X, int Y)? Take(int width, int height)
    {
        int w = RoundUp(width) / Grid, h = RoundUp(height) / Grid;
        // Extends the taken cells up and to the left by the picture's size; the picture's corner can be at any cell that is still free.
        taken.CopyTo(blocked, 0);
        for (int reach = 1, step; reach < h; reach += step)
        {
            step = Math.Min(reach, h - reach);
            int below = step * words;
            for (int i = 0; i < blocked.Length - below; i++) blocked[i] |= blocked[i + below];
            blocked.AsSpan(^below..).Fill(ulong.MaxValue);
        }
        for (int y = 0; y * words < blocked.Length; y++)
        {
            var row = blocked.AsSpan(y * words, words);
            for (int reach = 1, step; reach < w && row.ContainsAnyExcept(ulong.MaxValue); reach += step)
            {
                step = Math.Min(Math.Min(reach, w - reach), Bits - 1);
                for (int i = 0; i < words; i++) row[i] |= row[i] >> step | (i + 1 < words ? row[i + 1] : ulong.MaxValue) << (Bits - step);
            }
            int word = row.IndexOfAnyExcept(ulong.MaxValue);
            if (word < 0) continue;
            int x = word * Bits + BitOperations.TrailingZeroCount(~row[word]);
            Flip(x, y, w, h);
            return (x * Grid, y * Grid);
        }
        return null;
    }

    public void Return(int x, int y, int width, int height) => Flip(x / Grid, y / Grid, RoundUp(width) / Grid, RoundUp(height) / Grid);

    void Flip(int x, int y, int w, int h)
    {
        for (int row = y; row < y + h; row++)
            for (int i = x; i < x + w; i++) taken[row * words + i / Bits] ^= 1ul << i;
    }

    public static int RoundUp(int n) => (n + Grid - 1) / Grid * Grid;
}
