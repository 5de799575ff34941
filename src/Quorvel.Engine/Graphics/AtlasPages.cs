using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvel.Engine;

/// <summary>Where some pixels lie.</summary>
/// <param name="Area">Pixels of the page, y downwards from its upper edge.</param>
public readonly record struct AtlasPlace(Texture Page, RectInt Area)
{
    /// <summary>As <see cref="Sprite.Uv"/> wants it.</summary>
    public Vector4 Uv => new((float)Area.X / Page.Width, (float)Area.Y / Page.Height, (float)Area.XMax / Page.Width, (float)Area.YMax / Page.Height);
}

/// <summary>
/// Puts many small pictures on few large pages, and the pages on top of each other: what lies on one stack is drawn in one call.
/// Without a GPU it gives places all the same, and keeps no pixels.
/// </summary>
public sealed class AtlasPages
{
    /// <summary>Larger pages cost a fifth more to draw from, smaller ones more changes of texture.</summary>
    public const int PageSize = 2048;

    readonly List<(Texture Texture, Shelves Room)> pages = [];
    readonly TextureUse use;
    readonly int border, stackSize;
    uint[] framed = [];

    /// <summary>Pictures of the screens, icons and letters.</summary>
    public static AtlasPages Pictures { get; private set; } = new(TextureUse.Page);

    /// <summary>Figures, which stand on the board at less than half their size.</summary>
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
        // A whole stack takes its memory at once. An evening fills three pages with pictures and letters, and one with figures.
        (border, stackSize) = use == TextureUse.PageWithMipmaps ? (2, 2) : (1, 4);
    }

    public int Count => pages.Count;

    /// <param name="pixels">Premultiplied RGBA, row by row from the top; empty to get only the place.</param>
    public AtlasPlace Add(int width, int height, ReadOnlySpan<byte> pixels) => Add(width, height, pixels, Edges.None);

    /// <param name="goesOn">Edges where a neighbour joins: there the outermost pixels fill the border too, else seams would show.</param>
    internal AtlasPlace Add(int width, int height, ReadOnlySpan<byte> pixels, Edges goesOn)
    {
        int w = width + border * 2, h = height + border * 2;
        if (Math.Max(w, h) > PageSize / 2)
        {
            // A backdrop would fill most of a page, and is drawn in a call of its own anyway.
            var own = new Texture(width, height, TextureUse.Picture);
            own.Write(new(0, 0, width, height), pixels);
            return new(own, new(0, 0, width, height));
        }

        // The newest first: the others have only gaps left.
        for (int i = pages.Count - 1; i >= 0; i--)
            if (pages[i].Room.Take(w, h) is { } at) return Put(pages[i].Texture, at.X, at.Y, width, height, pixels, goesOn);
        var (texture, room) = NewPage();
        var first = room.Take(w, h)!.Value;
        return Put(texture, first.X, first.Y, width, height, pixels, goesOn);
    }

    /// <summary>A page to draw plain colours from.</summary>
    internal Texture First => pages.Count > 0 ? pages[0].Texture : NewPage().Texture;

    (Texture Texture, Shelves Room) NewPage()
    {
        const int White = 4;
        // What no longer fits on the first stack is little.
        int layer = pages.Count < stackSize ? pages.Count : 0;
        var stack = layer == 0 ? new(PageSize, PageSize, use, pages.Count == 0 ? stackSize : 1) : pages[^1].Texture.Stack;
        var page = (Texture: new Texture(stack, layer) { HasWhiteCorner = true }, Room: new Shelves(PageSize));
        page.Room.Take(White, White);
        Span<byte> white = stackalloc byte[White * White * 4];
        white.Fill(255);
        page.Texture.Write(new(0, 0, White, White), white);
        pages.Add(page);
        return page;
    }

    /// <summary>Gives the room back; nothing may show these pixels any more.</summary>
    public void Remove(in AtlasPlace place)
    {
        foreach (var (texture, room) in pages)
            if (texture == place.Page) { room.Return(place.Area.X - border, place.Area.Y - border, place.Area.Width + border * 2); return; }
        EngineObject.DestroyNow(place.Page);
    }

    AtlasPlace Put(Texture page, int x, int y, int width, int height, ReadOnlySpan<byte> pixels, Edges goesOn)
    {
        if (!pixels.IsEmpty && page.GpuId != 0)
        {
            // The border is written too: the place may have been somebody else's.
            int w = Shelves.RoundUp(width + border * 2), h = Shelves.RoundUp(height + border * 2);
            if (framed.Length < w * h) framed = new uint[w * h];
            var all = framed.AsSpan(0, w * h);
            all.Clear();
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
            page.Write(new(x, y, w, h), MemoryMarshal.AsBytes(all));
        }
        return new(page, new(x + border, y + border, width, height));
    }
}

/// <summary>The free room of a page, in rows of like height, so that room given back can be used again.</summary>
sealed class Shelves
{
    sealed class Shelf
    {
        public int Y, Height;
        public readonly List<(int X, int Width)> Free = [];
        public bool IsEmpty(int size) => Free is [var all] && all.Width == size;
    }

    /// <summary>Mipmaps halve a picture twice: it begins at a multiple of 4, or its neighbours would shine in.</summary>
    const int Grid = 4;

    readonly int size;
    readonly List<Shelf> shelves = [];

    public Shelves(int size)
    {
        this.size = size;
        shelves.Add(new() { Height = size, Free = { (0, size) } });
    }

    public (int X, int Y)? Take(int width, int height)
    {
        width = RoundUp(width);
        height = RoundUp(height);
        // First a row that wastes little, then a new one, at last any that is high enough.
        var shelf = Lowest(height, height + height / 4 + Grid, width) ?? Open(height) ?? Lowest(height, size, width);
        if (shelf == null) return null;
        for (int i = 0; ; i++)
        {
            var (x, room) = shelf.Free[i];
            if (room < width) continue;
            if (room == width) shelf.Free.RemoveAt(i);
            else shelf.Free[i] = (x + width, room - width);
            return (x, shelf.Y);
        }
    }

    public void Return(int x, int y, int width)
    {
        width = RoundUp(width);
        int at = shelves.FindIndex(s => s.Y == y);
        var shelf = shelves[at];
        int i = shelf.Free.FindIndex(f => f.X > x);
        if (i < 0) i = shelf.Free.Count;
        shelf.Free.Insert(i, (x, width));
        if (i + 1 < shelf.Free.Count && x + width == shelf.Free[i + 1].X) Join(shelf.Free, i);
        if (i > 0 && shelf.Free[i - 1].X + shelf.Free[i - 1].Width == x) Join(shelf.Free, i - 1);
        if (!shelf.IsEmpty(size)) return;
        if (at + 1 < shelves.Count && shelves[at + 1].IsEmpty(size)) Merge(at);
        if (at > 0 && shelves[at - 1].IsEmpty(size)) Merge(at - 1);

        static void Join(List<(int X, int Width)> free, int i)
        {
            free[i] = (free[i].X, free[i].Width + free[i + 1].Width);
            free.RemoveAt(i + 1);
        }
        void Merge(int i)
        {
            shelves[i].Height += shelves[i + 1].Height;
            shelves.RemoveAt(i + 1);
        }
    }

    Shelf? Lowest(int from, int to, int width)
    {
        Shelf? best = null;
        foreach (var s in shelves)
            if (s.Height >= from && s.Height <= to && s.Height < (best?.Height ?? int.MaxValue) && !s.IsEmpty(size) && HasRoom(s, width)) best = s;
        return best;
    }

    static bool HasRoom(Shelf s, int width)
    {
        foreach (var f in s.Free)
            if (f.Width >= width) return true;
        return false;
    }

    Shelf? Open(int height)
    {
        for (int i = 0; i < shelves.Count; i++)
        {
            var s = shelves[i];
            if (s.Height < height || !s.IsEmpty(size)) continue;
            if (s.Height > height) shelves.Insert(i + 1, new() { Y = s.Y + height, Height = s.Height - height, Free = { (0, size) } });
            s.Height = height;
            return s;
        }
        return null;
    }

    public static int RoundUp(int n) => (n + Grid - 1) / Grid * Grid;
}
