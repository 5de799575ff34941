using System.Numerics;

namespace Quorvel.Engine;

/// <summary>Base class of lines and trails: a ribbon with a width, colours and an optional picture.</summary>
public abstract class RibbonRenderer : Renderer
{
    private protected readonly MeshBuffer mesh = new();

    /// <summary>In world units; multiplied by <see cref="WidthCurve"/> from the start of the ribbon to its end.</summary>
    [Authored] public float Width { get; set; } = 0.1f;
    [Authored] public Curve? WidthCurve { get; set; }
    [Authored] public Gradient? Colors { get; set; }
    [Authored] public Color Color { get; set; } = Color.White;
    [Authored] public Sprite? Sprite { get; set; }
    [Authored] public RibbonTexture TextureMode { get; set; }

    private protected void Draw(DrawList list, ReadOnlySpan<Vector2> points, in Matrix4x4 toWorld)
    {
        Ribbon.Build(mesh, points, Width, WidthCurve, Colors, Sprite, TextureMode);
        list.Add(mesh, Sprite?.Texture ?? Texture.White, toWorld, Color, default, SharedMaterial);
    }

    private protected RectF Around(ReadOnlySpan<Vector2> points)
    {
        if (points.IsEmpty) return default;
        Vector2 min = new(float.MaxValue), max = new(float.MinValue), edge = new(Width / 2);
        foreach (var p in points) (min, max) = (Vector2.Min(min, p), Vector2.Max(max, p));
        return RectF.FromMinMax(min - edge, max + edge);
    }
}

/// <summary>A line through points.</summary>
public sealed class LineRenderer : RibbonRenderer
{
    Vector3[] points = [];
    Vector2[] flat = [];

    /// <summary>Whether the points are in world space; otherwise they move with the object.</summary>
    [Authored] public bool UseWorldSpace { get; set; } = true;

    [Authored] public List<Vector3> Points
    {
        get => [.. points];
        set => points = [.. value];
    }

    /// <summary>If increased, the last point is repeated until the new ones are set.</summary>
    public int PointCount
    {
        get => points.Length;
        set
        {
            int old = points.Length;
            Array.Resize(ref points, value);
            if (old > 0 && value > old) Array.Fill(points, points[old - 1], old, value - old);
        }
    }

    public Vector3 GetPoint(int i) => points[i];
    public void SetPoint(int i, Vector3 p) => points[i] = p;

    public override RectF Bounds => UseWorldSpace ? Around(Flat()) : ToWorld(Around(Flat()));

    private protected override void Draw(DrawList list) => Draw(list, Flat(), UseWorldSpace ? Matrix4x4.Identity : Transform.LocalToWorld);

    ReadOnlySpan<Vector2> Flat()
    {
        if (flat.Length != points.Length) flat = new Vector2[points.Length];
        for (int i = 0; i < flat.Length; i++) flat[i] = new(points[i].X, points[i].Y);
        return flat;
    }
}
