using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Geometry;

/// <summary>A flat band along a spline, such as a path, a carpet or a rope.</summary>
public sealed class SplineMesh : Component
{
    [Authored] SplineController? splineController;
    [Authored] MeshRenderer? meshRenderer;

    /// <summary>Half the width of the band.</summary>
    [Authored] public float PathWidth { get; set; } = 1;

    protected override void OnStart() => BuildMesh();

    [AuthoredAction] public void UpdateSplineComponent() => BuildMesh();

    public void BuildMesh()
    {
        meshRenderer ??= Get<MeshRenderer>();
        meshRenderer!.Mesh = BuildSplineMesh().ToMeshBuffer();
    }

    /// <summary>The vertices are offsets from this object's position, in world space.</summary>
    public SplineMeshData BuildSplineMesh()
    {
        splineController ??= Get<SplineController>()!;
        var steps = splineController.SplineVertices;
        var origin = Transform.Position;
        SplineMeshData mesh = new(steps.Count);
        float walked = 0;
        for (int i = 0; i < steps.Count; i++)
        {
            var (position, normal, up, _, _) = steps[i];
            int left = 2 * i, right = left + 1;
            mesh.Vertices[left] = position - origin + normal * PathWidth;
            mesh.Vertices[right] = position - origin - normal * PathWidth;
            mesh.Normals[left] = mesh.Normals[right] = Vector3.Cross(normal, Vector3.Cross(up, normal));
            (mesh.Uv[left], mesh.Uv[right]) = (new(0, walked), new(1, walked));
            mesh.Uv2[left] = mesh.Uv2[right] = new(walked, GetDistanceToControlPoint(splineController, steps[i]));
            if (i == steps.Count - 1)
                break;
            ReadOnlySpan<int> corners = [left, left + 2, right, right, left + 2, left + 3];
            corners.CopyTo(mesh.Triangles.AsSpan(6 * i));
            walked += Vector3.Distance(position, steps[i + 1].Position);
        }
        return mesh;
    }

    static float GetDistanceToControlPoint(SplineController spline, in SplineController.SplineVertex step)
    {
        var points = spline.SplinePoints;
        int nearest = (int)MathF.Round(step.PointId + step.T);
        return nearest < points.Count ? Vector3.Distance(step.Position, points[nearest].Transform.Position) : 0;
    }
}

/// <param name="steps">Each step has a vertex on either side. The triangles of the last one are empty.</param>
public sealed class SplineMeshData(int steps)
{
    public Vector3[] Vertices { get; } = new Vector3[2 * steps];
    public Vector3[] Normals { get; } = new Vector3[2 * steps];
    public Vector2[] Uv { get; } = new Vector2[2 * steps];

    /// <summary>The distance covered so far, and the distance to the nearest control point.</summary>
    public Vector2[] Uv2 { get; } = new Vector2[2 * steps];
    public int[] Triangles { get; } = new int[6 * steps];

    public MeshBuffer ToMeshBuffer() => FlatMesh.Create(Vertices, Uv, Triangles);
}

static class FlatMesh
{
    /// <summary>Builds a mesh from the x and y coordinates.</summary>
    internal static MeshBuffer Create(IReadOnlyList<Vector3> vertices, IReadOnlyList<Vector2> uv, IEnumerable<int> triangles)
    {
        var mesh = new MeshBuffer();
        for (int i = 0; i < vertices.Count; i++)
            mesh.Vertices.Add(new() { Position = new(vertices[i].X, vertices[i].Y), Uv = uv[i], Color = Color.White });
        mesh.Triangles.AddRange(triangles.Select(corner => (ushort)corner));
        return mesh;
    }
}
