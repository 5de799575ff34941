using System.Numerics;

namespace Quorvel.Engine;

public enum RibbonTexture { Stretch, Repeat }

/// <summary>Builds the mesh of lines and trails: a ribbon along a series of points.</summary>
static class Ribbon
{
    /// <summary>Limits how far the corners of sharp bends stick out, in half widths; unlimited, they would reach infinity.</summary>
    const float LongestMiter = 3;

    /// <param name="widths">Evaluated, like <paramref name="colors"/>, from 0 at the first point to 1 at the last.</param>
    internal static void Build(MeshBuffer mesh, ReadOnlySpan<Vector2> points, float width, Curve? widths, Gradient? colors, Sprite? sprite, RibbonTexture texture)
    {
        mesh.Clear();
        if (points.Length < 2) return;
        float length = 0, walked = 0;
        for (int i = 1; i < points.Length; i++) length += Vector2.Distance(points[i - 1], points[i]);
        if (length <= 0) return;

        mesh.Reserve(points.Length - 1);
        var uv = sprite?.Uv ?? default;
        // A repeated picture keeps its aspect ratio, which gives the length of one copy.
        float tile = sprite == null || texture == RibbonTexture.Stretch ? length : width * sprite.Size.X / sprite.Size.Y;
        for (int i = 0; i + 1 < points.Length; i++)
        {
            Vector2 a = points[i], b = points[i + 1];
            float part = Vector2.Distance(a, b);
            if (part <= 0) continue;
            Vector2 sideA = Side(points, i), sideB = Side(points, i + 1);
            // Segments are split where the picture ends: it can't repeat by itself, as its page contains others beside it.
            for (float from = 0; from < part - 1e-5f;)
            {
                float inTile = (walked + from) % tile, to = MathF.Min(part, from + MathF.Max(tile - inTile, tile * 1e-3f));
                Add(from, inTile / tile);
                Add(to, MathF.Min(1, (inTile + to - from) / tile));
                int n = mesh.Vertices.Count - 4;
                foreach (int j in (ReadOnlySpan<int>)[0, 1, 3, 0, 3, 2]) mesh.Triangles.Add((ushort)(n + j));
                from = to;

                void Add(float at, float u)
                {
                    float t = (walked + at) / length;
                    var (middle, side) = (Vector2.Lerp(a, b, at / part), Vector2.Lerp(sideA, sideB, at / part) * (width * (widths?.Evaluate(t) ?? 1) / 2));
                    var color = colors?.Evaluate(t) ?? Color.White;
                    float x = uv.X + (uv.Z - uv.X) * u;
                    mesh.Vertices.Add(new() { Position = middle + side, Uv = new(x, uv.Y), Color = color });
                    mesh.Vertices.Add(new() { Position = middle - side, Uv = new(x, uv.W), Color = color });
                }
            }
            walked += part;
        }
    }

    /// <summary>The offset of the left edge at a point, for a half width of 1.</summary>
    static Vector2 Side(ReadOnlySpan<Vector2> points, int i)
    {
        var before = i > 0 ? Left(points[i] - points[i - 1]) : default;
        var after = i + 1 < points.Length ? Left(points[i + 1] - points[i]) : default;
        if (before == default) return after;
        if (after == default) return before;
        var middle = before + after;
        float square = middle.LengthSquared();
        return square < 1e-4f ? before : middle * MathF.Min(2 / square, LongestMiter / MathF.Sqrt(square));

        static Vector2 Left(Vector2 way) => way == default ? default : Vector2.Normalize(new(-way.Y, way.X));
    }
}
