using System.Numerics;

namespace Quorvel.Engine;

public enum ImageKind { Simple, Sliced, Tiled, Filled }
public enum FillMethod { Horizontal, Vertical, Radial }

/// <summary>A sprite on a canvas; without one, a plain rectangle.</summary>
public class Image : Graphic, ILayoutElement
{
    Sprite? sprite, swapped;
    ImageKind kind;
    FillMethod fillMethod;
    int fillOrigin;
    bool clockwise = true, preserveAspect;
    float fillAmount = 1, borderScale = 1;

    [Authored] public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value) return;
            bool resizes = sprite?.Size != value?.Size;
            Set(ref sprite, value);
            if (resizes && Owner?.Rect is { } r) Layout.MarkDirty(r);
        }
    }

    [Authored] public ImageKind Kind { get => kind; set => Set(ref kind, value); }

    /// <summary>How much of a filled picture shows, 0 to 1.</summary>
    [Authored] public float FillAmount { get => fillAmount; set => Set(ref fillAmount, Math.Clamp(value, 0, 1)); }
    [Authored] public FillMethod FillMethod { get => fillMethod; set => Set(ref fillMethod, value); }

    /// <summary>Where filling begins: 0 left or below, 1 right or above; radial: 0 below, 1 right, 2 above, 3 left.</summary>
    [Authored] public int FillOrigin { get => fillOrigin; set => Set(ref fillOrigin, value); }
    [Authored] public bool Clockwise { get => clockwise; set => Set(ref clockwise, value); }
    [Authored] public bool PreserveAspect { get => preserveAspect; set => Set(ref preserveAspect, value); }

    /// <summary>Size of the corners when sliced: 1 as drawn.</summary>
    [Authored] public float BorderScale { get => borderScale; set => Set(ref borderScale, value); }

    /// <summary>Shown in place of <see cref="Sprite"/> for a while, as a pressed or locked button does.</summary>
    internal Sprite? Swapped { get => swapped; set => Set(ref swapped, value); }

    Sprite? Shown => swapped ?? sprite;

    /// <summary>Canvas units for one pixel of the design.</summary>
    float Unit => Shown is { } s ? (Canvas?.ReferencePixelsPerUnit ?? 100) / s.PixelsPerUnit : 1;

    protected override Texture MainTexture => Shown?.Texture ?? Texture.White;

    public void SetNativeSize()
    {
        if (Shown is not { } s) return;
        Rect.AnchorMax = Rect.AnchorMin;
        Rect.SizeDelta = s.Size * Unit;
    }

    public virtual LayoutSize SizeAlong(int axis)
    {
        if (Shown is not { } s) return default;
        if (kind is ImageKind.Simple or ImageKind.Filled) return new(0, s.Size[axis] * Unit);
        return new(0, (axis == 0 ? s.Border.X + s.Border.Z : s.Border.Y + s.Border.W) * Unit * borderScale);
    }

    void Set<T>(ref T member, T value)
    {
        if (EqualityComparer<T>.Default.Equals(member, value)) return;
        member = value;
        MarkMeshDirty();
    }

    protected override void BuildMesh(MeshBuffer b)
    {
        var r = Rect.Rect;
        if (Shown is not { } s)
        {
            b.AddQuad(kind == ImageKind.Filled ? Filled(r) : r, default, Color.White);
            return;
        }
        if (preserveAspect && kind is ImageKind.Simple or ImageKind.Filled && r is { Width: > 0, Height: > 0 })
        {
            var size = s.Size * MathF.Min(r.Width / s.Size.X, r.Height / s.Size.Y);
            r = new(r.X + (r.Width - size.X) * Rect.Pivot.X, r.Y + (r.Height - size.Y) * Rect.Pivot.Y, size.X, size.Y);
        }
        RectF whole = new(0, 0, s.Size.X, s.Size.Y);
        switch (kind)
        {
            case ImageKind.Sliced when s.Border != default:
                Slice(b, s, r);
                break;
            case ImageKind.Tiled:
                Tile(b, s, r);
                break;
            case ImageKind.Filled when fillMethod == FillMethod.Radial:
                AddPart(b, s, whole, r);
                Cut(b, r);
                break;
            case ImageKind.Filled:
                AddPart(b, s, Filled(whole), Filled(r));
                break;
            default:
                AddPart(b, s, whole, r);
                break;
        }
    }

    /// <summary>Draws a part of the design into a rectangle. Empty margins are not on the page, so they are left out here too.</summary>
    static void AddPart(MeshBuffer b, Sprite s, in RectF from, in RectF to)
    {
        var all = s.Painted is { Width: > 0 } p ? p : new(0, 0, s.Size.X, s.Size.Y);
        var part = from.Intersect(all);
        if (part.Width <= 0 || part.Height <= 0 || to.Width <= 0 || to.Height <= 0) return;
        Vector2 scale = to.Size / from.Size, at = to.Min + (part.Min - from.Min) * scale;
        float u = (s.Uv.Z - s.Uv.X) / all.Width, v = (s.Uv.W - s.Uv.Y) / all.Height;
        b.AddQuad(new(at.X, at.Y, part.Width * scale.X, part.Height * scale.Y),
            new(s.Uv.X + (part.X - all.X) * u, s.Uv.Y + (all.YMax - part.YMax) * v, s.Uv.X + (part.XMax - all.X) * u, s.Uv.Y + (all.YMax - part.Y) * v), Color.White);
    }

    void Slice(MeshBuffer b, Sprite s, in RectF r)
    {
        float k = Unit * borderScale;
        // A rectangle smaller than its corners squeezes them.
        float kx = MathF.Min(k, r.Width / MathF.Max(1e-3f, s.Border.X + s.Border.Z)), ky = MathF.Min(k, r.Height / MathF.Max(1e-3f, s.Border.Y + s.Border.W));
        Span<float> fromX = [0, s.Border.X, s.Size.X - s.Border.Z, s.Size.X], toX = [r.X, r.X + s.Border.X * kx, r.XMax - s.Border.Z * kx, r.XMax];
        Span<float> fromY = [0, s.Border.W, s.Size.Y - s.Border.Y, s.Size.Y], toY = [r.Y, r.Y + s.Border.W * ky, r.YMax - s.Border.Y * ky, r.YMax];
        for (int y = 0; y < 3; y++)
            for (int x = 0; x < 3; x++)
                AddPart(b, s, RectF.FromMinMax(new(fromX[x], fromY[y]), new(fromX[x + 1], fromY[y + 1])), RectF.FromMinMax(new(toX[x], toY[y]), new(toX[x + 1], toY[y + 1])));
    }

    void Tile(MeshBuffer b, Sprite s, in RectF r)
    {
        const int Most = 4000;
        var size = s.Size * Unit * borderScale;
        if (size.X <= 0 || size.Y <= 0 || r.Width / size.X * (r.Height / size.Y) > Most) return;
        for (float y = r.Y; y < r.YMax; y += size.Y)
            for (float x = r.X; x < r.XMax; x += size.X)
            {
                var part = Vector2.Min(size, r.Max - new Vector2(x, y));
                AddPart(b, s, new(0, 0, part.X / size.X * s.Size.X, part.Y / size.Y * s.Size.Y), new(x, y, part.X, part.Y));
            }
    }

    RectF Filled(in RectF r) => (fillMethod, fillOrigin) switch
    {
        (FillMethod.Horizontal, 0) => r with { Width = r.Width * fillAmount },
        (FillMethod.Horizontal, _) => r with { X = r.XMax - r.Width * fillAmount, Width = r.Width * fillAmount },
        (FillMethod.Vertical, 0) => r with { Height = r.Height * fillAmount },
        (FillMethod.Vertical, _) => r with { Y = r.YMax - r.Height * fillAmount, Height = r.Height * fillAmount },
        _ => r
    };

    /// <summary>Leaves the sector that is filled, like the hand of a clock sweeping over the picture.</summary>
    void Cut(MeshBuffer b, in RectF r)
    {
        if (fillAmount >= 1) return;
        Span<MeshVertex> whole = stackalloc MeshVertex[b.Vertices.Count];
        b.Vertices.CopyTo(whole);
        b.Clear();
        if (fillAmount <= 0 || whole.IsEmpty) return;
        float turn = fillAmount * MathF.Tau, start = (fillOrigin - 1) * MathF.PI / 2, way = clockwise ? -1 : 1;
        // A sector up to a quarter lies between two straight cuts; a larger one is several of these.
        int pieces = (int)MathF.Ceiling(fillAmount * 4);
        for (int i = 0; i < pieces; i++)
        {
            float a = start + way * turn * i / pieces, c = start + way * turn * (i + 1) / pieces;
            if (way < 0) (a, c) = (c, a);
            MeshCutter.Begin(whole);
            MeshCutter.Cut(r.Center, new(-MathF.Sin(a), MathF.Cos(a)));
            MeshCutter.Cut(r.Center, new(MathF.Sin(c), -MathF.Cos(c)));
            MeshCutter.AddTo(b);
        }
    }
}

/// <summary>A whole texture, or a part of it.</summary>
public class RawImage : Graphic
{
    Texture? texture;
    RectF uvRect = new(0, 0, 1, 1);

    public Texture? Texture
    {
        get => texture;
        set { texture = value; MarkMeshDirty(); }
    }

    /// <summary>What of the texture shows: 0 to 1 from the lower-left corner.</summary>
    [Authored] public RectF UvRect
    {
        get => uvRect;
        set { uvRect = value; MarkMeshDirty(); }
    }

    protected override Texture MainTexture => texture ?? Texture.White;

    protected override void BuildMesh(MeshBuffer b) => b.AddQuad(Rect.Rect, new(uvRect.X, 1 - uvRect.YMax, uvRect.XMax, 1 - uvRect.Y), Color.White);
}
