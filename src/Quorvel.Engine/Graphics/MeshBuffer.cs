using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvel.Engine;

/// <summary>Grey, darken, flat colour and added light of a picture, each 0 to 1, four bytes that travel with the quad.</summary>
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

/// <summary>Vertices and triangles of a graphic in its own space. Kept between frames and changed only when dirty.</summary>
public sealed class MeshBuffer
{
    public List<MeshVertex> Vertices { get; } = [];
    public List<ushort> Triangles { get; } = [];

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
    }

    /// <param name="uv">u left, v upper, u right, v lower.</param>
    public void AddQuad(in RectF r, in Vector4 uv, in Color color)
    {
        int n = Vertices.Count;
        Vertices.Add(new() { Position = new(r.X, r.YMax), Uv = new(uv.X, uv.Y), Color = color });
        Vertices.Add(new() { Position = new(r.X, r.Y), Uv = new(uv.X, uv.W), Color = color });
        Vertices.Add(new() { Position = new(r.XMax, r.Y), Uv = new(uv.Z, uv.W), Color = color });
        Vertices.Add(new() { Position = new(r.XMax, r.YMax), Uv = new(uv.Z, uv.Y), Color = color });
        foreach (int j in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]) Triangles.Add((ushort)(n + j));
    }
}
