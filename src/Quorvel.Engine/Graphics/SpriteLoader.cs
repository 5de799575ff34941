using System.Collections.Concurrent;
using System.Diagnostics;
using System.Numerics;

namespace Quorvel.Engine;

/// <summary>
/// Makes sprites from SVG files: rasterises them on other threads at the scale of the window, and uploads a few to the GPU in each frame.
/// Without a GPU the sprites have only size and pivot, and are ready at once.
/// </summary>
public static class SpriteLoader
{
    /// <summary>Design pixels refer to a screen of this height.</summary>
    const float DesignHeight = 1920;
    const float SmallestScale = 0.5f, LargestScale = 1.5f;

    /// <summary>The height of a figure that fills half the screen, in design pixels.</summary>
    const float LargeFigure = 768;

    /// <summary>The time limit for all uploads of a frame.</summary>
    static readonly TimeSpan budget = TimeSpan.FromMilliseconds(4);

    /// <param name="Pivot">In units of the view box.</param>
    /// <param name="Raster">null without a GPU.</param>
    readonly record struct Draft(string Name, string? Parent, SvgFile Svg, Vector2 Pivot, Raster? Raster);

    /// <summary>Cached centres of the parts of figures, as a test process starts many games.</summary>
    static readonly ConcurrentDictionary<(string, DateTime), Vector2[]> measured = [];

    static ConcurrentQueue<Action> uploads = [];
    // 0: not set yet. Not a nullable: painting threads could read one half-written, and paint a picture of one pixel.
    static volatile float scale;

    /// <summary>Window pixels per design pixel. Set when the first picture is loaded, so that all pictures match.</summary>
    public static float Scale => scale > 0 ? scale : scale = Math.Clamp(Screen.Height / DesignHeight, SmallestScale, LargestScale);

    static bool HasPixels => GameLoop.Host?.Gpu != null;

    /// <summary>Makes one sprite per file, named after it.</summary>
    public static Task<SpriteSheet> LoadSheet(string name, IReadOnlyList<string> files) => Load(name, AtlasPages.Pictures, () =>
    {
        var drafts = new Draft[files.Count];
        Parallel.For(0, files.Count, i =>
        {
            var svg = new SvgFile(files[i]);
            drafts[i] = new(svg.Name, null, svg, svg.Corner + svg.Size / 2, PaintWhole(svg));
        });
        return drafts;
    });

    /// <summary>Makes a sheet of a single sprite.</summary>
    public static Task<SpriteSheet> LoadPicture(string file) => LoadSheet(Path.GetFileNameWithoutExtension(file), [file]);

    /// <summary>Makes one sprite for each part of the drawing, and stores the positions of the parts.</summary>
    /// <param name="isLarge">Rasterise the figure large enough to fill half the screen, however small its drawing.</param>
    public static Task<SpriteSheet> LoadFigure(string file, bool isLarge = false) => Load(Path.GetFileNameWithoutExtension(file), AtlasPages.Figures, () =>
    {
        var svg = new SvgFile(file);
        var parts = svg.Parts.ToArray();
        var drafts = new Draft[parts.Length];
        var key = (file, File.GetLastWriteTimeUtc(file));
        if (!measured.TryGetValue(key, out var pivots) || HasPixels)
        {
            using var drawing = svg.Open();
            measured[key] = pivots = [.. parts.Select(p => p.Pivot ?? SvgFile.Middle(drawing, p))];
            float scale = isLarge ? MathF.Max(1, LargeFigure / svg.Size.Y) : 1;
            for (int i = 0; i < parts.Length; i++)
                drafts[i] = new(parts[i].Name, parts[i].Parent, svg, pivots[i], HasPixels ? PaintPart(svg, drawing, parts[i], scale) : null);
        }
        else
            for (int i = 0; i < parts.Length; i++) drafts[i] = new(parts[i].Name, parts[i].Parent, svg, pivots[i], null);
        return drafts;
    });

    /// <summary>Loads a picture as a texture of its own that repeats beyond its edges, for shaders.</summary>
    public static Task<Texture> LoadTexture(string file)
    {
        var done = new TaskCompletionSource<Texture>();
        Run(done, enqueue =>
        {
            var svg = new SvgFile(file);
            var raster = PaintWhole(svg);
            enqueue(() =>
            {
                var t = new Texture(raster?.Width ?? (int)svg.Size.X, raster?.Height ?? (int)svg.Size.Y, TextureUse.Repeated) { Name = svg.Name };
                if (raster != null) t.Write(new(0, 0, t.Width, t.Height), raster.Pixels);
                raster?.Dispose();
                done.SetResult(t);
            });
        });
        return done.Task;
    }

    /// <summary>Uploads rasterised pictures to the GPU, as many as the frame has time for.</summary>
    internal static void Upload()
    {
        long start = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(start) < budget && uploads.TryDequeue(out var next)) next();
    }

    [OnEngineStart]
    internal static void Reset()
    {
        // Pictures still being painted for the previous game go into the old queue, which is no longer read.
        uploads = [];
        scale = 0;
    }

    static Task<SpriteSheet> Load(string name, AtlasPages pages, Func<Draft[]> paint)
    {
        var done = new TaskCompletionSource<SpriteSheet>();
        Run(done, enqueue =>
        {
            var drafts = paint();
            var sprites = new Sprite[drafts.Length];
            var places = new List<(AtlasPages, AtlasPlace)>(drafts.Length);
            // Adding pictures of similar height in sequence wastes the least atlas space.
            foreach (int i in Enumerable.Range(0, drafts.Length).OrderByDescending(i => drafts[i].Raster?.Height))
                enqueue(() => sprites[i] = Place(drafts[i], pages, places));
            enqueue(() => done.SetResult(new(places)
            {
                Name = name,
                Sprites = sprites,
                Parts = pages == AtlasPages.Figures ? [.. drafts.Zip(sprites, Part)] : []
            }));
        });
        return done.Task;
    }

    /// <summary>With a GPU, works on another thread and leaves the uploads to the following frames; otherwise does everything at once.</summary>
    static void Run<T>(TaskCompletionSource<T> done, Action<Action<Action>> work)
    {
        if (HasPixels)
        {
            var queue = uploads;
            Task.Run(() => Guarded(queue.Enqueue));
        }
        else Guarded(static a => a());

        void Guarded(Action<Action> enqueue)
        {
            try { work(enqueue); }
            catch (Exception e) { enqueue(() => done.SetException(e is AggregateException { InnerException: { } inner } ? inner : e)); }
        }
    }

    static Raster? PaintWhole(SvgFile svg)
    {
        if (!HasPixels) return null;
        using var drawing = svg.Open();
        return Raster.Paint(drawing.Picture!, svg.Corner, svg.Size, Scale * svg.Detail);
    }

    static Raster PaintPart(SvgFile svg, Svg.Skia.SKSvg drawing, in SvgFile.Part part, float detail)
    {
        using var picture = SvgFile.Node(drawing, part) is { } node ? drawing.CreateRetainedSceneNodePicture(node, null) : null;
        if (picture == null) throw new FormatException($"{svg.Name}: the part '{part.Name}' cannot be drawn.");
        return Raster.Paint(picture, svg.Corner, svg.Size, Scale * detail);
    }

    static Sprite Place(in Draft d, AtlasPages pages, List<(AtlasPages, AtlasPlace)> places)
    {
        var svg = d.Svg;
        using var raster = d.Raster;
        var place = raster == null ? pages.Add(1, 1, []) : pages.Add(raster.Width, raster.Height, raster.Pixels, raster.Touched);
        places.Add((pages, place));
        var pivot = (d.Pivot - svg.Corner) / svg.Size;
        return new()
        {
            Name = d.Name,
            Texture = place.Page,
            Size = svg.Size,
            PixelsPerUnit = svg.PixelsPerUnit,
            Pivot = new(pivot.X, 1 - pivot.Y),
            Border = svg.Border,
            Uv = place.Uv,
            Painted = raster?.Painted ?? new(0, 0, svg.Size.X, svg.Size.Y),
            IsOpaque = raster is { IsOpaque: true }
        };
    }

    static FigurePart Part(Draft d, Sprite sprite) =>
        new(sprite, d.Parent, new Vector2(d.Pivot.X - d.Svg.Origin.X, d.Svg.Origin.Y - d.Pivot.Y) / d.Svg.PixelsPerUnit);
}
