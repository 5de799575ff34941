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

    /// <summary>The visible share of a filled image, from 0 to 1.</summary>
    [Authored] public float FillAmount { get => fillAmount; set => Set(ref fillAmount, Math.Clamp(value, 0, 1)); }
    [Authored] public FillMethod FillMethod { get => fillMethod; set => Set(ref fillMethod, value); }

    /// <summary>Where filling starts. Linear: 0 left or bottom, 1 right or top. Radial: 0 bottom, 1 right, 2 top, 3 left.</summary>
    [Authored] public int FillOrigin { get => fillOrigin; set => Set(ref fillOrigin, value); }
    [Authored] public bool Clockwise { get => clockwise; set => Set(ref clockwise, value); }
    [Authored] public bool PreserveAspect { get => preserveAspect; set => Set(ref preserveAspect, value); }

    /// <summary>Scales the borders of a sliced image and the tiles of a tiled one.</summary>
    [Authored] public float BorderScale { get => borderScale; set => Set(ref borderScale, value); }

    /// <summary>Temporarily replaces <see cref="Sprite"/>, for example while a button is pressed or disabled.</summary>
    internal Sprite? Swapped { get => swapped; set => Set(ref swapped, value); }

    Sprite? Shown => swapped ?? sprite;

    /// <summary>Canvas units per pixel of the sprite.</summary>
    float Unit => Shown is { } s ? (Canvas?.ReferencePixelsPerUnit ?? 100) / s.PixelsPerUnit : 1;

    protected override Texture MainTexture => Shown?.Texture ?? Texture.White;

    [AuthoredAction] public void SetSprite(Sprite? to) => Sprite = to;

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
            b.IsSolid = true;
            if (kind == ImageKind.Filled && fillMethod == FillMethod.Radial) Cut(b, r);
            return;
        }
        if (preserveAspect && kind is ImageKind.Simple or ImageKind.Filled && r is { Width: > 0, Height: > 0 })
        {
            var size = s.Size * MathF.Min(r.Width / s.Size.X, r.Height / s.Size.Y);
            r = new(r.X + (r.Width - size.X) * Rect.Pivot.X, r.Y + (r.Height - size.Y) * Rect.Pivot.Y, size.X, size.Y);
        }
        b.IsSolid = s.IsOpaque && kind is ImageKind.Simple or ImageKind.Sliced;
        RectF whole = new(0, 0, s.Size.X, s.Size.Y);
        switch (kind)
        {
            case ImageKind.Sliced when s.Border != default:
                b.AddSliced(s, r, Unit * borderScale);
                break;
            case ImageKind.Tiled:
                Tile(b, s, r);
                break;
            case ImageKind.Filled when fillMethod == FillMethod.Radial:
                b.AddPart(s, whole, r);
                Cut(b, r);
                break;
            case ImageKind.Filled:
                b.AddPart(s, Filled(whole), Filled(r));
                break;
            default:
                b.AddPart(s, whole, r);
                break;
        }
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
                b.AddPart(s, new(0, 0, part.X / size.X * s.Size.X, part.Y / size.Y * s.Size.Y), new(x, y, part.X, part.Y));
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

    /// <summary>Clips the mesh to the filled sector.</summary>
    void Cut(MeshBuffer b, in RectF r)
    {
        if (fillAmount >= 1) return;
        Span<MeshVertex> whole = stackalloc MeshVertex[b.Vertices.Count];
        b.Vertices.CopyTo(whole);
        b.Clear();
        if (fillAmount <= 0 || whole.IsEmpty) return;
        float turn = fillAmount * MathF.Tau, start = (fillOrigin - 1) * MathF.PI / 2, way = clockwise ? -1 : 1;
        // Two straight cuts bound a sector of up to a quarter, so larger ones are made of several.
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

/// <summary>Draws a texture, or a part of it.</summary>
public class RawImage : Graphic
{
    Texture? texture;
    RectF uvRect = new(0, 0, 1, 1);

    public Texture? Texture
    {
        get => texture;
        set { texture = value; MarkMeshDirty(); }
    }

    /// <summary>The visible part of the texture, from (0, 0) at its lower-left corner to (1, 1).</summary>
    [Authored] public RectF UvRect
    {
        get => uvRect;
        set { uvRect = value; MarkMeshDirty(); }
    }

    protected override Texture MainTexture => texture ?? Texture.White;

    protected override void BuildMesh(MeshBuffer b) => b.AddQuad(Rect.Rect, new(uvRect.X, 1 - uvRect.YMax, uvRect.XMax, 1 - uvRect.Y), Color.White);
}
