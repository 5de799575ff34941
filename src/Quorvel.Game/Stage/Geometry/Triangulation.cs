using System.Numerics;

namespace Quorvel.Geometry;

/// <summary>A vertex of an outline, linked to its neighbours in the part that is not triangulated yet.</summary>
public sealed class Vertex(int index, Vector3 position)
{
    public int Index { get; } = index;
    public Vector3 Position { get; } = position;
    public Vertex PrevVertex { get; set; } = null!;
    public Vertex NextVertex { get; set; } = null!;

    /// <summary>The outline bends inwards here.</summary>
    public bool IsReflex { get; set; }

    /// <summary>The position on the ground plane (x, z).</summary>
    public Vector2 GetPos2D() => new(Position.X, Position.Z);
}

public sealed record Triangle(Vertex Vertex1, Vertex Vertex2, Vertex Vertex3)
{
    public Triangle(int index1, Vector3 point1, int index2, Vector3 point2, int index3, Vector3 point3)
        : this(new Vertex(index1, point1), new Vertex(index2, point2), new Vertex(index3, point3))
    {
    }
}

/// <summary>Triangulates an outline by ear clipping. The outline lies on the ground plane (x, z) and runs counter-clockwise.</summary>
public static class Triangulation
{
    /// <summary>The triangles run clockwise, except that three points are returned as they are. An outline that touches itself may be triangulated only in part.</summary>
    public static List<Triangle> TriangulateConcavePolygon(IReadOnlyList<Vector3> points)
    {
        if (points.Count == 3)
            return [new(0, points[0], 1, points[1], 2, points[2])];

        List<Vertex> vertices = [.. points.Select((point, index) => new Vertex(index, point))];
        for (int i = 0; i < vertices.Count; i++)
        {
            vertices[i].PrevVertex = vertices[ClampListIndex(i - 1, vertices.Count)];
            vertices[i].NextVertex = vertices[ClampListIndex(i + 1, vertices.Count)];
        }
        vertices.ForEach(CheckIfReflex);
        List<Vertex> ears = [];
        foreach (var vertex in vertices)
            IsVertexEar(vertex, vertices, ears);

        List<Triangle> triangles = [];
        while (ears.Count > 0)
        {
            if (vertices is [var last, _, _])
            {
                triangles.Add(new(last, last.PrevVertex, last.NextVertex));
                break;
            }

            var ear = ears[0];
            var (before, after) = (ear.PrevVertex, ear.NextVertex);
            triangles.Add(new(ear, before, after));
            ears.RemoveAt(0);
            vertices.Remove(ear);
            (before.NextVertex, after.PrevVertex) = (after, before);
            CheckIfReflex(before);
            CheckIfReflex(after);
            ears.Remove(before);
            ears.Remove(after);
            IsVertexEar(before, vertices, ears);
            IsVertexEar(after, vertices, ears);
        }
        return triangles;
    }

    public static int ClampListIndex(int index, int listSize) => (index % listSize + listSize) % listSize;

    public static void CheckIfReflex(Vertex v) =>
        v.IsReflex = IsTriangleOrientedClockwise(v.PrevVertex.GetPos2D(), v.GetPos2D(), v.NextVertex.GetPos2D());

    /// <summary>Adds the vertex to the ears if it is convex and no reflex vertex lies in its triangle.</summary>
    public static void IsVertexEar(Vertex v, List<Vertex> vertices, List<Vertex> earVertices)
    {
        if (v.IsReflex)
            return;
        Vector2 before = v.PrevVertex.GetPos2D(), here = v.GetPos2D(), after = v.NextVertex.GetPos2D();
        if (!vertices.Exists(other => other.IsReflex && IsPointInTriangle(before, here, after, other.GetPos2D())))
            earVertices.Add(v);
    }

    /// <summary>Collinear points count as clockwise.</summary>
    public static bool IsTriangleOrientedClockwise(Vector2 p1, Vector2 p2, Vector2 p3) =>
        p1.X * p2.Y + p3.X * p1.Y + p2.X * p3.Y - p1.X * p3.Y - p3.X * p2.Y - p2.X * p1.Y <= 0;

    /// <summary>Points on an edge count as outside.</summary>
    public static bool IsPointInTriangle(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p)
    {
        float area = (p2.Y - p3.Y) * (p1.X - p3.X) + (p3.X - p2.X) * (p1.Y - p3.Y);
        float a = ((p2.Y - p3.Y) * (p.X - p3.X) + (p3.X - p2.X) * (p.Y - p3.Y)) / area;
        float b = ((p3.Y - p1.Y) * (p.X - p3.X) + (p1.X - p3.X) * (p.Y - p3.Y)) / area;
        float c = 1 - a - b;
        return a is > 0 and < 1 && b is > 0 and < 1 && c is > 0 and < 1;
    }
}
