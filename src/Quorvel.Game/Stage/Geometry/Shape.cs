using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Geometry;

/// <summary>A flat shape with rounded corners, built from control points on the ground plane (x, z). Can have an outline, a shadow and an inner line.</summary>
public sealed class Shape : Component
{
    [Authored] public List<Vector3> ControlPoints { get; set; } = [];

    /// <summary>How far the shape extends beyond its control points.</summary>
    [Authored] public float Padding { get; set; } = 0.05f;

    /// <summary>Number of corner-cutting passes.</summary>
    [Authored] public int Iterations { get; set; } = 1;

    /// <summary>How much of a side is cut off at each end: 1 is half of it.</summary>
    [Authored] public float Bias { get; set; } = 0.5f;

    /// <summary>The texture of the fill, with its tiling and offset.</summary>
    [Authored] public Texture? Noise { get; set; }
    [Authored] public float NoiseTiling { get; set; } = 1;
    [Authored] public float NoiseOffset { get; set; }

    [Authored] public bool CreateFill { get; set; } = true;
    [Authored] public bool CreateOutline { get; set; }
    [Authored] public bool CreateShadow { get; set; }
    [Authored] public BorderPosition OutlinePosition { get; set; }
    [Authored] public float OutlineWidth { get; set; } = 0.1f;
    [Authored] public float ShadowWidth { get; set; } = 0.2f;
    [Authored] public float LineWidth { get; set; } = 0.075f;

    /// <summary>If null, the renderer keeps its own material.</summary>
    [Authored] public Material? FillMaterial { get; set; }
    [Authored] public Material? OutlineMaterial { get; set; }
    [Authored] public Material? LineMaterial { get; set; }
    [Authored] public Material? ShadowMaterial { get; set; }

    /// <summary>The line follows the edge without padding.</summary>
    [Authored] MeshRenderer? fill, outline, line, shadow;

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
            var uv = ShapeMeshUtilities.CreatePlanarUv(padded).ConvertAll(at => at * NoiseTiling + new Vector2(NoiseOffset));
            var triangles = Triangulation.TriangulateConcavePolygon(padded);
            Show(fill, FillMaterial, padded, uv, triangles.SelectMany(t => (int[])[t.Vertex1.Index, t.Vertex2.Index, t.Vertex3.Index]));
            fill.Texture = Noise ?? fill.Texture;
        }
        if (CreateOutline)
            ShowBand(outline, OutlineMaterial, OutlinePosition, OutlineWidth, padded);
        if (CreateShadow)
            ShowBand(shadow, ShadowMaterial, BorderPosition.Outer, ShadowWidth, padded);
        ShowBand(line, LineMaterial, BorderPosition.Middle, LineWidth, edge);
    }

    static void ShowBand(MeshRenderer? renderer, Material? material, BorderPosition position, float width, IReadOnlyList<Vector3> edge)
    {
        if (renderer is null)
            return;
        List<Vector3> vertices = [];
        List<int> corners = [];
        List<Vector2> uv = [];
        ShapeMeshUtilities.ExtrudeOutline(position, width, edge, vertices, corners, uv);
        Show(renderer, material, vertices, uv, corners);
    }

    static void Show(MeshRenderer renderer, Material? material, List<Vector3> vertices, List<Vector2> uv, IEnumerable<int> corners)
    {
        renderer.Mesh = FlatMesh.Create(Upright(vertices), uv, corners);
        if (material is not null)
            renderer.SharedMaterial = material;
    }

    /// <summary>Maps the ground plane (x, z) to the view plane (x, y).</summary>
    static List<Vector3> Upright(List<Vector3> plan) => plan.ConvertAll(p => new Vector3(p.X, p.Z, 0));
}
