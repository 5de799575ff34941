using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Geometry;

/// <summary>A flat shape with soft corners and perhaps a rim, drawn from a few control points. They lie on the ground (x, z), as on a plan.</summary>
public sealed class Shape : Component
{
    [Authored] public List<Vector3> ControlPoints { get; set; } = [];

    /// <summary>How far the shape reaches beyond its points.</summary>
    [Authored] public float Padding { get; set; } = 0.05f;

    /// <summary>How often its corners are cut.</summary>
    [Authored] public int Iterations { get; set; } = 1;

    /// <summary>How much of each side a cut takes: 1 is half.</summary>
    [Authored] public float Bias { get; set; } = 0.5f;
    [Authored] public bool CreateFill { get; set; } = true;
    [Authored] public bool CreateOutline { get; set; }
    [Authored] public BorderPosition OutlinePosition { get; set; }
    [Authored] public float OutlineWidth { get; set; } = 0.1f;

    [Authored] MeshRenderer? fill, outline;

    protected override void OnStart() => Build();

    [AuthoredAction]
    public void Build()
    {
        IReadOnlyList<Vector3> edge = ControlPoints;
        for (int i = 0; i < Iterations; i++)
            edge = ShapeMeshUtilities.CutCorners(edge, Bias, isClosed: true);
        List<Vector3> padded = [.. edge];
        ShapeMeshUtilities.PushVertices(padded, ShapeMeshUtilities.CalculateNormals(edge), Padding);

        if (CreateFill && fill is not null)
        {
            var triangles = Triangulation.TriangulateConcavePolygon(padded);
            fill.Mesh = FlatMesh.Create(
                Upright(padded), ShapeMeshUtilities.CreatePlanarUv(padded),
                triangles.SelectMany(t => (int[])[t.Vertex1.Index, t.Vertex2.Index, t.Vertex3.Index]));
        }
        if (CreateOutline && outline is not null)
        {
            List<Vector3> vertices = [];
            List<int> corners = [];
            List<Vector2> uv = [];
            ShapeMeshUtilities.ExtrudeOutline(OutlinePosition, OutlineWidth, padded, vertices, corners, uv);
            outline.Mesh = FlatMesh.Create(Upright(vertices), uv, corners);
        }
    }

    /// <summary>The plan is hung on the wall.</summary>
    static List<Vector3> Upright(List<Vector3> plan) => plan.ConvertAll(p => new Vector3(p.X, p.Z, 0));
}
