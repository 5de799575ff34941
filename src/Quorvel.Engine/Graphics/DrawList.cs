using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Quorvel.Engine;

/// <summary>A quad's corner, in the format of the GPU.</summary>
[StructLayout(LayoutKind.Sequential)]
struct QuadVertex
{
    /// <summary>In pixels, from the target's lower-left corner.</summary>
    public Vector2 At;
    public Vector2 Uv;

    /// <summary>Premultiplied, red in the lowest byte.</summary>
    public uint Tint;
    public uint Effects;
    public float Layer;
}

/// <summary>The quads of one draw call.</summary>
struct DrawRun
{
    public int First, Count;
    public Texture Texture;

    /// <summary>Only set for programs other than <see cref="ShaderProgram.Sprite"/>.</summary>
    public Material? Material;

    /// <summary>For these programs: maps pixels to 0–1 in the graphic.</summary>
    public Matrix3x2 ToGraphic;
    public RectF? Clip;

    /// <summary>Whether any quad is greyed, darkened, flat or lit.</summary>
    public bool HasEffects;

    /// <summary>Whether any large rotated quad reaches beyond the target.</summary>
    public bool IsCutAslant;

    /// <summary>Drawn without blending.</summary>
    public bool IsOpaque;

    /// <summary>Hides everything drawn before it, alone or together with runs that follow.</summary>
    public bool IsCover;
}

/// <summary>Everything drawn into one target.</summary>
/// <param name="Target">null: the screen.</param>
readonly record struct DrawPass(RenderTexture? Target, Color? Clear, int FirstRun, int EndRun);

/// <summary>An item shown in a frame, for tests and tools.</summary>
/// <param name="Bounds">In pixels of the target.</param>
/// <param name="Clip">The area outside which it is cut off; null: none.</param>
public readonly record struct Drawn(
    IDrawEntry? Entry, Camera? Camera, Sprite? Sprite, Texture Texture, RectF Bounds, Color Color, Effects Effects, Material? Material, RectF? Clip);

/// <summary>A frame's quads in drawing order, in pixels. Consecutive ones with the same texture, program and clip share a draw call.</summary>
public sealed class DrawList
{
    /// <summary>Opaque pictures larger than this share of the target are drawn without blending, in a draw call of their own.</summary>
    const float LargePart = 0.25f;

    /// <summary>The number of quads that are in every frame, even without a scene.</summary>
    internal const int OwnQuads = 1;

    QuadVertex[] vertices = new QuadVertex[4 * 4096];
    readonly List<DrawRun> runs = new(64);
    readonly List<DrawPass> passes = [];
    readonly List<RectF> clips = [];

    /// <summary>Opaque pictures that reach from the left to the right edge of the target, with their visible rows.</summary>
    readonly List<(int Run, int Quad, float Low, float High)> bands = [];
    readonly List<Drawn>? record;
    int count, passStart;
    Matrix4x4 view;
    RectF target;
    Texture? page;

    internal DrawList(List<Drawn>? record = null) => this.record = record;

    internal ReadOnlySpan<QuadVertex> Vertices => vertices.AsSpan(0, count * 4);
    internal ReadOnlySpan<DrawRun> Runs => CollectionsMarshal.AsSpan(runs);
    internal ReadOnlySpan<DrawPass> Passes => CollectionsMarshal.AsSpan(passes);
    internal int QuadCount => count;

    /// <summary>The source of what is being added, for recording.</summary>
    internal (IDrawEntry? Entry, Camera? Camera) Source { get; set; }

    /// <summary>Multiplies the opacity of everything added, for content that fades as a whole without knowing it.</summary>
    internal float Opacity { get; set; } = 1;

    /// <summary>Culling ignores smaller overlaps, in pixels: they paint nothing, and rounding errors would include pictures that only touch the view.</summary>
    static readonly Vector2 Untouched = new(0.4f);

    /// <summary>The visible part of the world, for culling; its bounding box if the view is rotated.</summary>
    public RectF VisibleWorld { get; private set; }

    /// <summary>Everything that would be drawn now: the screen, back to front, then the textures that it shows.</summary>
    public static IReadOnlyList<Drawn> Capture()
    {
        var all = new List<Drawn>();
        Drawing.Collect(new DrawList(all));
        return all;
    }

    internal void Clear()
    {
        // The first quad covers a whole target, for blurring.
        vertices[0] = new() { At = new(-1, 1), Uv = new(0, 1) };
        vertices[1] = new() { At = new(-1, -1), Uv = new(0, 0) };
        vertices[2] = new() { At = new(1, -1), Uv = new(1, 0) };
        vertices[3] = new() { At = new(1, 1), Uv = new(1, 1) };
        count = OwnQuads;
        page = null;
        runs.Clear();
        passes.Clear();
        clips.Clear();
    }

    internal void BeginPass(in RectF pixels)
    {
        target = pixels;
        passStart = runs.Count;
        bands.Clear();
    }

    /// <param name="toPixels">From the world to pixels of the target.</param>
    internal void SetView(in Matrix4x4 toPixels, in RectF shown)
    {
        view = toPixels;
        clips.Clear();
        clips.Add(shown);
        Matrix4x4.Invert(view, out var back);
        VisibleWorld = Maths.BoxOf(RectF.FromMinMax(shown.Min + Untouched, shown.Max - Untouched), back);
    }

    internal void EndPass(RenderTexture? into, Color? clear) => passes.Add(new(into, clear, passStart, runs.Count));

    /// <summary>Adds a sprite as a single quad, the fast path for figures, icons and glyphs.</summary>
    public void Add(Sprite sprite, in Matrix4x4 toWorld, in Color color, Effects effects = default, Material? material = null)
    {
        var shade = color with { A = color.A * Opacity };
        if (shade.A <= 0) return;
        var m = Flatten(toWorld * view);
        var r = sprite.Quad;
        var texture = sprite.Texture;
        var uv = texture == Texture.White ? new(Texture.WhiteUv, Texture.WhiteUv.X, Texture.WhiteUv.Y) : sprite.Uv;
        // One corner and two edges define the parallelogram.
        var corner = Vector2.Transform(r.Min, m);
        var right = new Vector2(m.M11, m.M12) * r.Width;
        var up = new Vector2(m.M21, m.M22) * r.Height;
        var (low, high) = (corner + Vector2.Min(right, default) + Vector2.Min(up, default), corner + Vector2.Max(right, default) + Vector2.Max(up, default));
        if (!Sees(low, high)) return;

        effects = Combine(effects, material);
        Note(sprite, texture, low, high, shade, effects, material);
        var v = Reserve(1, ref texture, low, high, material, effects, solid: sprite.IsOpaque && shade.A >= 1, aligned: IsAligned(m));
        if (material != null) SetSpace(material, m, r);
        uint tint = Pack(shade, material is { IsAdditive: true });
        v[0] = new() { At = corner + up, Uv = new(uv.X, uv.Y), Tint = tint, Effects = effects.Packed, Layer = texture.Layer };
        v[1] = new() { At = corner, Uv = new(uv.X, uv.W), Tint = tint, Effects = effects.Packed, Layer = texture.Layer };
        v[2] = new() { At = corner + right, Uv = new(uv.Z, uv.W), Tint = tint, Effects = effects.Packed, Layer = texture.Layer };
        v[3] = new() { At = corner + right + up, Uv = new(uv.Z, uv.Y), Tint = tint, Effects = effects.Packed, Layer = texture.Layer };
    }

    /// <summary>Fills the whole view, over what other cameras have drawn.</summary>
    internal void Fill(in Color color)
    {
        var shown = clips[0];
        var whole = Matrix4x4.CreateScale(shown.Width, shown.Height, 1) * Matrix4x4.CreateTranslation(shown.Center.X, shown.Center.Y, 0);
        Matrix4x4.Invert(view, out var back);
        Add(Sprite.White, whole * back, color);
    }

    public void Add(MeshBuffer mesh, Texture texture, in Matrix4x4 toWorld, in Color color, Effects effects = default, Material? material = null)
    {
        var over = color with { A = color.A * Opacity };
        if (over.A <= 0 || mesh.Triangles.Count == 0) return;
        var toPixels = toWorld * view;
        var m = Flatten(toPixels);
        var from = CollectionsMarshal.AsSpan(mesh.Vertices);
        var area = mesh.Bounds;
        var seen = Maths.BoxOf(area, toPixels);
        if (!Sees(seen.Min, seen.Max)) return;

        effects = Combine(effects, material);
        Note(null, texture, seen.Min, seen.Max, over, effects, material);
        bool white = texture == Texture.White, additive = material is { IsAdditive: true };
        var t = CollectionsMarshal.AsSpan(mesh.Triangles);
        // Two triangles that share an edge make a quad, the usual case. A single one makes a quad whose last two corners coincide.
        bool solid = mesh.IsSolid && over.A >= 1;
        for (int i = 0; solid && i < from.Length; i++) solid = from[i].Color.A >= 1;
        var v = Reserve(t.Length / 3, ref texture, seen.Min, seen.Max, material, effects, solid, IsAligned(m));
        if (material != null) SetSpace(material, m, area);
        float layer = texture.Layer;
        int quads = 0;
        for (int i = 0; i + 2 < t.Length; quads++)
        {
            bool pair = i + 5 < t.Length && t[i + 3] == t[i] && t[i + 4] == t[i + 2];
            Put(ref v[quads * 4], from[t[i]]);
            Put(ref v[quads * 4 + 1], from[t[i + 1]]);
            Put(ref v[quads * 4 + 2], from[t[i + 2]]);
            Put(ref v[quads * 4 + 3], from[t[pair ? i + 5 : i + 2]]);
            i += pair ? 6 : 3;
        }
        GiveBack(t.Length / 3 - quads);

        void Put(ref QuadVertex to, in MeshVertex vertex)
        {
            to.At = Vector2.Transform(vertex.Position, m);
            to.Uv = white ? Texture.WhiteUv : vertex.Uv;
            to.Tint = Pack(over * vertex.Color, additive);
            to.Effects = effects.Packed;
            to.Layer = layer;
        }
    }

    /// <summary>Clips what follows to a world rectangle, intersected with the outer clips.</summary>
    public void PushClip(in RectF world) => clips.Add(Maths.BoxOf(world, view).Intersect(clips[^1]));
    public void PopClip() => clips.RemoveAt(clips.Count - 1);

    static Matrix3x2 Flatten(in Matrix4x4 m) => new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);

    static bool IsAligned(in Matrix3x2 m) => m.M12 == 0 && m.M21 == 0 || m.M11 == 0 && m.M22 == 0;

    bool Sees(Vector2 low, Vector2 high)
    {
        var c = clips[^1];
        return low.X < c.XMax && high.X > c.X && low.Y < c.YMax && high.Y > c.Y;
    }

    static Effects Combine(Effects effects, Material? material)
    {
        if (material == null) return effects;
        uint a = material.Effects.Packed, b = effects.Packed;
        if (a == 0 || b == 0) return new(a | b);
        uint sum = 0;
        for (int shift = 0; shift < 32; shift += 8) sum |= Math.Min(255, (a >> shift & 255) + (b >> shift & 255)) << shift;
        return new(sum);
    }

    static uint Pack(in Color c, bool additive)
    {
        float a = Math.Clamp(c.A, 0, 1), scale = a * 255;
        uint rgb = (uint)(Math.Clamp(c.R, 0, 1) * scale + 0.5f) | (uint)(Math.Clamp(c.G, 0, 1) * scale + 0.5f) << 8 | (uint)(Math.Clamp(c.B, 0, 1) * scale + 0.5f) << 16;
        // Colour without alpha is added to what is behind it, in the same draw call as everything else.
        return additive ? rgb : rgb | (uint)(scale + 0.5f) << 24;
    }

    /// <summary>Makes room for quads in the current draw call, or in a new one if they can't join it.</summary>
    /// <param name="solid">Whether all pixels are opaque.</param>
    Span<QuadVertex> Reserve(int quads, ref Texture texture, Vector2 low, Vector2 high, Material? material, Effects effects, bool solid, bool aligned)
    {
        if (texture is RenderTexture shown) shown.ShownInFrame = Time.Frame;
        // Every page has a white corner, so plain colours never need a new draw call.
        if (texture == Texture.White) texture = page ??= AtlasPages.Pictures.First;
        else if (texture.HasWhiteCorner) page = texture;

        var around = clips[^1];
        solid &= material is not { IsAdditive: true };
        bool covers = solid && aligned && around == target && low.X <= target.X && low.Y <= target.Y && high.X >= target.XMax && high.Y >= target.YMax;
        bool large = (high.X - low.X) * (high.Y - low.Y) > target.Width * target.Height * LargePart, opaque = solid && large;
        bool inside = low.X >= around.X && low.Y >= around.Y && high.X <= around.XMax && high.Y <= around.YMax || around == target;
        if (material?.Shader.Program == ShaderProgram.Sprite) material = null;
        else if (material != null)
        {
            bool blurs = material.Shader.Program == ShaderProgram.Blur;
            (solid, opaque, covers) = (false, false, covers && blurs);
            // A blur shows everything behind it, including parts that later pictures hide.
            if (blurs) bands.Clear();
        }
        bool joins = false;
        if (runs.Count > passStart && material == null && !opaque)
        {
            ref readonly var last = ref CollectionsMarshal.AsSpan(runs)[^1];
            // Quads that lie inside a clip look the same with and without it.
            joins = last.Texture == texture.Stack && last.Material == null && !last.IsOpaque && (last.Clip == around || inside && last.Clip == null);
        }
        if (!joins) runs.Add(new() { First = count, Texture = texture.Stack, Material = material, Clip = inside ? null : around, IsOpaque = opaque, IsCover = covers });

        if (solid && aligned && MathF.Max(low.X, around.X) <= target.X && MathF.Min(high.X, around.XMax) >= target.XMax)
            AddBand(MathF.Max(low.Y, around.Y), MathF.Min(high.Y, around.YMax));

        int from = count * 4;
        if (from + quads * 4 > vertices.Length) Array.Resize(ref vertices, Math.Max(vertices.Length * 2, from + quads * 4));
        ref var run = ref CollectionsMarshal.AsSpan(runs)[^1];
        run.Count += quads;
        run.HasEffects |= effects != default;
        run.IsCutAslant |= large && !aligned && (low.X < target.X || low.Y < target.Y || high.X > target.XMax || high.Y > target.YMax);
        count += quads;
        return vertices.AsSpan(from, quads * 4);
    }

    /// <summary>Clips large pictures where an opaque band hides them, such as the ground below a wooden frame: hidden pixels cost as much as visible ones.</summary>
    void AddBand(float low, float high)
    {
        // Both share a row where they meet, or rounding would leave a gap.
        const float Shared = 1;
        var all = CollectionsMarshal.AsSpan(runs);
        foreach (ref var b in CollectionsMarshal.AsSpan(bands))
        {
            if (!all[b.Run].IsOpaque) continue;
            if (low <= b.Low) b.Low = Math.Clamp(high - Shared, b.Low, b.High);
            else if (high >= b.High) b.High = Math.Clamp(low + Shared, b.Low, b.High);
            else continue;
            all[b.Run].Clip = new(target.X, b.Low, target.Width, b.High - b.Low);
        }
        bands.Add((runs.Count - 1, count, low, high));
        Cover(all, low, high);
    }

    /// <summary>Detects pieces that only together cover the whole target, such as those of a map, and marks the first of them as a cover.</summary>
    void Cover(Span<DrawRun> all, float low, float high)
    {
        for (int i = bands.Count - 1; i >= 0; i--)
        {
            var b = bands[i];
            if (Row(b.Low) > Row(high) || Row(b.High) < Row(low)) continue;
            (low, high) = (MathF.Min(low, b.Low), MathF.Max(high, b.High));
            if (low > target.Y || high < target.YMax) continue;
            ref var first = ref all[b.Run];
            first.Count -= b.Quad - first.First;
            (first.First, first.IsCover) = (b.Quad, true);
            return;
        }

        // The first row whose centre isn't below y.
        static float Row(float y) => MathF.Ceiling(y - 0.5f);
    }

    void GiveBack(int quads)
    {
        count -= quads;
        CollectionsMarshal.AsSpan(runs)[^1].Count -= quads;
    }

    void SetSpace(Material material, in Matrix3x2 toPixels, in RectF area)
    {
        if (material.Shader.Program == ShaderProgram.Sprite) return;
        Matrix3x2.Invert(toPixels, out var back);
        CollectionsMarshal.AsSpan(runs)[^1].ToGraphic =
            back * Matrix3x2.CreateTranslation(-area.Min) * Matrix3x2.CreateScale(1 / MathF.Max(area.Width, 1e-6f), 1 / MathF.Max(area.Height, 1e-6f));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void Note(Sprite? sprite, Texture texture, Vector2 low, Vector2 high, in Color color, Effects effects, Material? material) =>
        record?.Add(new(Source.Entry, Source.Camera, sprite, texture, RectF.FromMinMax(low, high), color, effects, material, clips[^1] == target ? null : clips[^1]));
}
