using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvel.Engine;

/// <summary>Grey, darken, flat colour and added light, each 0 to 1, in four bytes that are stored with each quad.</summary>
public readonly record struct Effects(uint Packed)
{
    public Effects(float grey, float darken, float flat, float light) : this(Byte(grey) | Byte(darken) << 8 | Byte(flat) << 16 | Byte(light) << 24) { }
    static uint Byte(float v) => (uint)(Math.Clamp(v, 0, 1) * 255 + 0.5f);
}

[StructLayout(LayoutKind.Sequential)]
public struct MeshVertex
{
    public Vector2 Position;
    public Vector2 Uv;
    public Color Color;
}

/// <summary>The vertices and triangles of a graphic in local space. Kept between frames and changed only when dirty.</summary>
public sealed class MeshBuffer
{
    public List<MeshVertex> Vertices { get; } = [];
    public List<ushort> Triangles { get; } = [];

    /// <summary>Whether the picture fills its rectangle and is opaque. Vertex colours may still make it transparent.</summary>
    internal bool IsSolid { get; set; }

    /// <summary>The smallest rectangle around all vertices.</summary>
    public RectF Bounds
    {
        get
        {
            if (Vertices.Count == 0) return default;
            Vector2 min = new(float.MaxValue), max = new(float.MinValue);
            foreach (ref readonly var v in CollectionsMarshal.AsSpan(Vertices)) (min, max) = (Vector2.Min(min, v.Position), Vector2.Max(max, v.Position));
            return RectF.FromMinMax(min, max);
        }
    }

    public void Clear()
    {
        Vertices.Clear();
        Triangles.Clear();
        IsSolid = false;
    }

    /// <summary>Allocates room for all quads at once.</summary>
    internal void Reserve(int quads)
    {
        Vertices.EnsureCapacity(quads * 4);
        Triangles.EnsureCapacity(quads * 6);
    }

    /// <param name="uv">Left u, upper v, right u, lower v.</param>
    public void AddQuad(in RectF r, in Vector4 uv, in Color color)
    {
        int n = Vertices.Count;
        Vertices.Add(new() { Position = new(r.X, r.YMax), Uv = new(uv.X, uv.Y), Color = color });
        Vertices.Add(new() { Position = new(r.X, r.Y), Uv = new(uv.X, uv.W), Color = color });
        Vertices.Add(new() { Position = new(r.XMax, r.Y), Uv = new(uv.Z, uv.W), Color = color });
        Vertices.Add(new() { Position = new(r.XMax, r.YMax), Uv = new(uv.Z, uv.Y), Color = color });
        foreach (int j in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]) Triangles.Add((ushort)(n + j));
    }

    /// <summary>Draws a part of a sprite's design into a rectangle, except its empty margins, which aren't on the page.</summary>
    internal void AddPart(Sprite s, in RectF from, in RectF to)
    {
        var all = s.Painted is { Width: > 0 } p ? p : new(0, 0, s.Size.X, s.Size.Y);
        var part = from.Intersect(all);
        if (part.Width <= 0 || part.Height <= 0 || to.Width <= 0 || to.Height <= 0) return;
        Vector2 scale = to.Size / from.Size, at = to.Min + (part.Min - from.Min) * scale;
        float u = (s.Uv.Z - s.Uv.X) / all.Width, v = (s.Uv.W - s.Uv.Y) / all.Height;
        AddQuad(new(at.X, at.Y, part.Width * scale.X, part.Height * scale.Y),
            new(s.Uv.X + (part.X - all.X) * u, s.Uv.Y + (all.YMax - part.YMax) * v, s.Uv.X + (part.XMax - all.X) * u, s.Uv.Y + (all.YMax - part.Y) * v), Color.White);
    }

    /// <summary>Fills a rectangle with a sprite whose borders aren't stretched.</summary>
    /// <param name="scale">Units of the rectangle per design pixel, for the borders.</param>
    internal void AddSliced(Sprite s, in RectF r, float scale)
    {
        // Borders that are larger than the rectangle are squeezed.
        float x = MathF.Min(scale, r.Width / MathF.Max(1e-3f, s.Border.X + s.Border.Z)), y = MathF.Min(scale, r.Height / MathF.Max(1e-3f, s.Border.Y + s.Border.W));
        Span<float> fromX = [0, s.Border.X, s.Size.X - s.Border.Z, s.Size.X], toX = [r.X, r.X + s.Border.X * x, r.XMax - s.Border.Z * x, r.XMax];
        Span<float> fromY = [0, s.Border.W, s.Size.Y - s.Border.Y, s.Size.Y], toY = [r.Y, r.Y + s.Border.W * y, r.YMax - s.Border.Y * y, r.YMax];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
                AddPart(s, RectF.FromMinMax(new(fromX[column], fromY[row]), new(fromX[column + 1], fromY[row + 1])),
                    RectF.FromMinMax(new(toX[column], toY[row]), new(toX[column + 1], toY[row + 1])));
    }
}
