using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Geometry;

/// <summary>A curve through the world, kept as even steps.</summary>
public sealed class SplineController : Component
{
    public enum NormalCalculationType { FromCurve = 0, FromControlPoints = 1 }

    /// <param name="Normal">To the side of the way, as long as half the width of a band.</param>
    /// <param name="PointId">The control point at or before it.</param>
    /// <param name="T">How far on the way to the next one: 0 to 1.</param>
    public readonly record struct SplineVertex(Vector3 Position, Vector3 Normal, Vector3 Up, int PointId, float T);

    /// <summary>Along the way, from one vertex to the next.</summary>
    [Authored] public float StepSize { get; set; } = 1;
    [Authored] public NormalCalculationType NormalCalculation { get; set; }
    [Authored] public List<SplinePoint> SplinePoints { get; set; } = [];
    public List<SplineVertex> SplineVertices { get; set; } = [];
    public float Length => StepSize * (SplineVertices.Count - 1);

    protected override void OnCreated()
    {
        if (SplineVertices.Count == 0)
            SampleSpline();
    }

    /// <summary>Measures the curve in small parts, and sets a vertex wherever a whole step is full.</summary>
    public void SampleSpline()
    {
        const int Parts = 64;

        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(StepSize);
        SplineVertices.Clear();
        float walked = 0;
        for (int i = 0; i + 1 < SplinePoints.Count; i++)
        {
            SplinePoint from = SplinePoints[i], to = SplinePoints[i + 1];
            Vector3 a = from.Transform.Position, b = from.TangentOut.Position, c = to.TangentIn.Position, d = to.Transform.Position;
            var last = a;
            for (int part = 0; part < Parts; part++)
            {
                var next = GetPoint((part + 1f) / Parts);
                float length = Vector3.Distance(last, next);
                while (SplineVertices.Count * StepSize - walked is var ahead && ahead < length)
                    AddVertex(i, (part + MathF.Max(0, ahead / length)) / Parts);
                (last, walked) = (next, walked + length);
            }

            void AddVertex(int point, float t)
            {
                var way = NormalCalculation == NormalCalculationType.FromControlPoints
                    ? Vector3.Lerp(b - a, d - c, t)
                    : GetPoint(MathF.Min(1, t + 0.01f)) - GetPoint(MathF.Max(0, t - 0.01f));
                // Flat worlds are seen from the front: there, up is towards the viewer.
                SplineVertices.Add(new(GetPoint(t), ShapeMeshUtilities.Normalize(Vector3.Cross(way, Vector3.UnitZ)), -Vector3.UnitZ, point, t));
            }

            Vector3 GetPoint(float t)
            {
                Vector3 ab = Vector3.Lerp(a, b, t), bc = Vector3.Lerp(b, c, t), cd = Vector3.Lerp(c, d, t);
                return Vector3.Lerp(Vector3.Lerp(ab, bc, t), Vector3.Lerp(bc, cd, t), t);
            }
        }
    }
}

/// <summary>The curve goes through here, and bends towards its handles.</summary>
public sealed class SplinePoint : Component
{
    [Authored] public Transform TangentIn { get; private set; } = null!;
    [Authored] public Transform TangentOut { get; private set; } = null!;
}

/// <summary>A flat band along a spline: a path, a carpet, a rope.</summary>
public sealed class SplineMesh : Component
{
    [Authored] SplineController? splineController;
    [Authored] MeshRenderer? meshRenderer;

    /// <summary>Half of how wide the band is.</summary>
    [Authored] public float PathWidth { get; set; } = 1;

    protected override void OnStart() => BuildMesh();

    [AuthoredAction] public void UpdateSplineComponent() => BuildMesh();

    public void BuildMesh()
    {
        meshRenderer ??= Get<MeshRenderer>();
        meshRenderer!.Mesh = BuildSplineMesh().ToMeshBuffer();
    }

    /// <summary>In the world, from where this object stands.</summary>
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

/// <param name="steps">Each has a corner on either side. The triangles of the last one are empty.</param>
public sealed class SplineMeshData(int steps)
{
    public Vector3[] Vertices { get; } = new Vector3[2 * steps];
    public Vector3[] Normals { get; } = new Vector3[2 * steps];
    public Vector2[] Uv { get; } = new Vector2[2 * steps];

    /// <summary>The way so far, and how far it is to the nearest control point.</summary>
    public Vector2[] Uv2 { get; } = new Vector2[2 * steps];
    public int[] Triangles { get; } = new int[6 * steps];

    public MeshBuffer ToMeshBuffer() => FlatMesh.Create(Vertices, Uv, Triangles);
}

static class FlatMesh
{
    /// <summary>As it is seen from the front.</summary>
    internal static MeshBuffer Create(IReadOnlyList<Vector3> vertices, IReadOnlyList<Vector2> uv, IEnumerable<int> triangles)
    {
        var mesh = new MeshBuffer();
        for (int i = 0; i < vertices.Count; i++)
            mesh.Vertices.Add(new() { Position = new(vertices[i].X, vertices[i].Y), Uv = uv[i], Color = Color.White });
        mesh.Triangles.AddRange(triangles.Select(corner => (ushort)corner));
        return mesh;
    }
}
