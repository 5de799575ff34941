using System.Numerics;

namespace Quorvel.Geometry;

public enum BorderPosition { Inner = 0, Outer = 1, Middle = 2 }

/// <summary>A box, given by its centre and half its size.</summary>
public readonly record struct ShapeBounds(Vector3 Center, Vector3 Extents);

/// <summary>
/// Tools for flat shapes on the ground plane (x, z): bounds, edges, and bands along them. Methods that build meshes append to lists, so that
/// several parts can share one mesh.
/// </summary>
public static class ShapeMeshUtilities
{
    const float SmallestLength = 1e-5f;

    /// <summary>Distances up to which end points are merged, and up to which pieces are joined.</summary>
    const float SamePoint = 0.1f, SameLine = 1.5f;

    public static ShapeBounds GetBounds(IReadOnlyList<Vector3> points)
    {
        Vector2 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        foreach (var p in points)
            (min, max) = (Vector2.Min(min, new(p.X, p.Z)), Vector2.Max(max, new(p.X, p.Z)));
        var half = (max - min) * 0.5f;
        return new(new(min.X + half.X, 0, min.Y + half.Y), new(half.X, 0, half.Y));
    }

    /// <summary>Whether most of the outline runs clockwise.</summary>
    public static bool IsFlipped(IReadOnlyList<Vector3> points)
    {
        var c = GetBounds(points).Center;
        int sum = 0;
        for (int i = 0; i + 1 < points.Count; i++)
            sum += (points[i].Z - c.Z) * (points[i + 1].X - c.X) - (points[i].X - c.X) * (points[i + 1].Z - c.Z) > 0 ? 1 : -1;
        return sum > 0;
    }

    public static bool PointsAreClose(Vector3 a, Vector3 b, float maxDistance) => Vector3.DistanceSquared(a, b) < maxDistance * maxDistance;

    /// <summary>Replaces each corner by two points. An open line keeps its ends.</summary>
    public static List<Vector3> CutCorners(IReadOnlyList<Vector3> points, float bias, bool isClosed)
    {
        float share = Math.Clamp(bias * 0.5f, 0, 1);
        List<Vector3> cut = [];
        int n = points.Count;
        for (int i = 0; i < n; i++)
        {
            Vector3 here = points[i], before = points[(i + n - 1) % n], after = points[(i + 1) % n];
            if (isClosed || i > 0)
                cut.Add(here + share * (before - here));
            if (!isClosed && (i == 0 || i == n - 1))
                cut.Add(here);
            if (isClosed || i < n - 1)
                cut.Add(here + share * (after - here));
        }
        return cut;
    }

    /// <summary>Stretches the texture once over the whole shape.</summary>
    public static List<Vector2> CreatePlanarUv(IReadOnlyList<Vector3> points)
    {
        var (center, half) = GetBounds(points);
        return [.. points.Select(p => new Vector2((p.X - (center.X - half.X)) * (1 / (2 * half.X)), (p.Z - (center.Z - half.Z)) * (1 / (2 * half.Z))))];
    }

    public static void PushVertices(List<Vector3> vertices, IReadOnlyList<Vector3> normals, float amount)
    {
        for (int i = 0; i < vertices.Count; i++)
            vertices[i] += normals[i] * amount;
    }

    /// <summary>Points to the right of the segment, which is outwards on a counter-clockwise outline.</summary>
    public static Vector3 GetNormal(Vector3 start, Vector3 end) => Normalize(Vector3.Cross(end - start, -Vector3.UnitY));

    /// <summary>The vertex normals of a closed outline, each the average of its two sides.</summary>
    public static List<Vector3> CalculateNormals(IReadOnlyList<Vector3> points)
    {
        int n = points.Count;
        return [.. points.Select((p, i) => Normalize(GetNormal(points[(i + n - 1) % n], p) + GetNormal(p, points[(i + 1) % n])))];
    }

    internal static Vector3 Normalize(Vector3 v) => v.Length() is > SmallestLength and var length ? v / length : Vector3.Zero;

    // ------------------------------------------------------------------ bands

    /// <summary>A band along a line, with vertices shared between segments.</summary>
    public static void CreateStrip(float width, IReadOnlyList<Vector3> line, List<Vector3> vertices, List<int> triangleIndices, List<Vector2> uv)
    {
        int first = vertices.Count;
        for (int i = 0; i < line.Count; i++)
        {
            var normal = Normalize(GetSegmentNormal(line, i) + GetSegmentNormal(line, i - 1));
            vertices.AddRange([line[i] + normal * (width / 2), line[i] - normal * (width / 2)]);
            uv.AddRange([new(0, 0), new(0, 1)]);
            int r = first + 2 * i;
            if (i < line.Count - 1)
                triangleIndices.AddRange([r, r + 3, r + 2, r, r + 1, r + 3]);
        }
    }

    /// <summary>A band along a line, with the whole texture on each segment.</summary>
    public static void CreateStripQuadUVs(float width, Vector3[] line, List<Vector3> vertices, List<int> triangleIndices, List<Vector2> uv)
    {
        float half = width * 0.5f;
        int first = vertices.Count;
        for (int i = 0; i + 1 < line.Length; i++)
        {
            var side = GetSegmentNormal(line, i);
            Vector3 start = half * Normalize(side + GetSegmentNormal(line, i - 1)), end = half * Normalize(side + GetSegmentNormal(line, i + 1));
            vertices.AddRange([line[i] - start, line[i] + start, line[i + 1] + end, line[i + 1] - end]);
            uv.AddRange([new(0, 0), new(1, 0), new(1, 1), new(0, 1)]);
            int o = first + 4 * i;
            triangleIndices.AddRange([o, o + 2, o + 1, o + 3, o + 2, o]);
        }
    }

    /// <summary>Zero before the first and after the last segment.</summary>
    static Vector3 GetSegmentNormal(IReadOnlyList<Vector3> line, int i) => i >= 0 && i + 1 < line.Count ? GetNormal(line[i], line[i + 1]) : Vector3.Zero;

    /// <summary>A band along a closed outline.</summary>
    /// <returns>The outer edge of the band.</returns>
    public static List<Vector3> ExtrudeOutline(
        BorderPosition position, float width, IReadOnlyList<Vector3> outline, List<Vector3> vertices, List<int> triangleIndices, List<Vector2> uv)
    {
        var (inner, outer) = position switch
        {
            BorderPosition.Inner => (width, 0f),
            BorderPosition.Outer => (0f, width),
            BorderPosition.Middle => (width * 0.5f, width * 0.5f),
            _ => (0f, 0f),
        };
        var normals = CalculateNormals(outline);
        List<Vector3> edge = [];
        int first = vertices.Count, round = 2 * outline.Count;
        for (int i = 0; i < outline.Count; i++)
        {
            edge.Add(outline[i] + outer * normals[i]);
            vertices.AddRange([outline[i] - inner * normals[i], edge[i]]);
            uv.AddRange([new(0, 0), new(0, 1)]);
            int j = first + 2 * i, k = first + (2 * i + 2) % round;
            triangleIndices.AddRange([j, k + 1, j + 1, k + 1, j, k]);
        }
        return edge;
    }

    // ------------------------------------------------------------------ lines

    /// <summary>Divides the line into as many steps of equal length as it has points.</summary>
    public static List<Vector3> ResampleLine(IReadOnlyList<Vector3> points)
    {
        float length = 0;
        for (int i = 0; i + 1 < points.Count; i++)
            length += Vector3.Distance(points[i], points[i + 1]);
        float step = length / points.Count, target = step, walked = 0;
        List<Vector3> even = [points[0]];
        for (int i = 0; length > target && i < points.Count - 1;)
        {
            float part = Vector3.Distance(points[i], points[i + 1]);
            if (target >= walked + part)
            {
                walked += part;
                i++;
                continue;
            }
            even.Add(Vector3.Lerp(points[i], points[i + 1], Math.Clamp((target - walked) / part, 0, 1)));
            target += step;
        }

        // Merge a very short last step into the one before.
        if (PointsAreClose(even[^1], points[^1], 0.33f * step))
            even.RemoveAt(even.Count - 1);
        even.Add(points[^1]);
        return even;
    }

    /// <summary>Joins pieces end to end, starting with the first, and removes them from the list. The result runs counter-clockwise.</summary>
    public static List<Vector3> MergeLines(List<List<Vector3>> lines)
    {
        List<Vector3> merged = [];
        for (var piece = lines.FirstOrDefault(); piece is not null;)
        {
            lines.Remove(piece);
            var end = piece[^1];
            if (merged.Count > 0 && PointsAreClose(piece[0], merged[^1], SamePoint))
                piece.RemoveAt(0);
            if (merged.Count > 0 && piece.Count > 0 && PointsAreClose(merged[0], piece[^1], SamePoint))
                piece.RemoveAt(piece.Count - 1);
            merged.AddRange(piece);

            piece = lines.Find(next => PointsAreClose(next[0], end, SameLine));
            if (piece is null && (piece = lines.Find(next => PointsAreClose(next[^1], end, SameLine))) is not null)
                piece.Reverse();
        }
        if (merged.Count > 0 && IsFlipped(merged))
            merged.Reverse();
        return merged;
    }
}
