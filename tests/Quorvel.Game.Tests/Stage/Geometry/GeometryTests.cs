using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.Geometry;
using Quorvel.Tests.ItemAnimation;

namespace Quorvel.Tests.Geometry;

/// <summary>Points are written as "x z; x z", because the shapes lie on the ground plane.</summary>
public sealed class GeometryTests
{
    const string Square = "0 0; 1 0; 1 1; 0 1";

    static List<Vector3> Points(string text) =>
        [.. text.Split("; ").Select(point => point.Split(' ').Select(float.Parse).ToArray()).Select(p => new Vector3(p[0], 0, p[1]))];

    static string Text(IEnumerable<Vector3> points) => string.Join("; ", points.Select(p => FormattableString.Invariant($"{p.X:0.###} {p.Z:0.###}")));

    [Theory]
    [InlineData(Square, "0 3 1, 1 3 2")]
    [InlineData("0 1; 1 1; 1 0; 0 0", "")]
    [InlineData("0 0; 2 0; 2 1; 1 1; 1 2; 0 2", "0 5 1, 2 1 3, 4 3 5")]
    [InlineData("0 0; 2 0; 3 1; 1 2; -1 1", "0 4 1, 2 1 3, 1 4 3")]
    [InlineData("0 0; 1 0; 0 1", "0 1 2")]
    public void Outlines_are_triangulated(string outline, string triangles) => Assert.Equal(triangles, string.Join(
        ", ", Triangulation.TriangulateConcavePolygon(Points(outline)).Select(t => $"{t.Vertex1.Index} {t.Vertex2.Index} {t.Vertex3.Index}")));

    [Fact]
    public void Corners_are_cut_and_open_lines_keep_their_ends()
    {
        Assert.Equal("0 0.25; 0.25 0; 0.75 0; 1 0.25; 1 0.75; 0.75 1; 0.25 1; 0 0.75", Text(ShapeMeshUtilities.CutCorners(Points(Square), 0.5f, isClosed: true)));
        Assert.Equal("0 0; 0.25 0; 0.75 0; 1 0.25; 1 0.75; 1 1", Text(ShapeMeshUtilities.CutCorners(Points("0 0; 1 0; 1 1"), 0.5f, isClosed: false)));
    }

    [Fact]
    public void Normals_point_outwards()
    {
        Assert.Equal(-Vector3.UnitZ, ShapeMeshUtilities.GetNormal(Vector3.Zero, Vector3.UnitX));
        Assert.Equal(Vector3.Zero, ShapeMeshUtilities.GetNormal(Vector3.One, Vector3.One));
        Assert.Equal("-0.707 -0.707; 0.707 -0.707; 0.707 0.707; -0.707 0.707", Text(ShapeMeshUtilities.CalculateNormals(Points(Square))));
        Assert.False(ShapeMeshUtilities.IsFlipped(Points(Square)));
        Assert.True(ShapeMeshUtilities.IsFlipped(Points("0 1; 1 1; 1 0; 0 0")));
    }

    [Theory]
    [InlineData("0 0; 3 0; 6 0", "0 0; 2 0; 4 0; 6 0")]
    [InlineData("0 0; 10 0", "0 0; 5 0; 10 0")]
    public void Lines_are_resampled_in_equal_steps(string line, string steps) => Assert.Equal(steps, Text(ShapeMeshUtilities.ResampleLine(Points(line))));

    [Fact]
    public void Pieces_of_a_line_are_joined_end_to_end()
    {
        List<List<Vector3>> pieces = [Points("4 4; 4 0"), Points("0 0.05; 4 0.02"), Points("90 0; 91 0")];
        Assert.Equal("0 0.05; 4 0; 4 4", Text(ShapeMeshUtilities.MergeLines(pieces)));
        Assert.Single(pieces);
        Assert.Empty(ShapeMeshUtilities.MergeLines([]));
    }

    [Fact]
    public void Bands_follow_lines_and_outlines()
    {
        List<Vector3> vertices = [];
        List<int> triangles = [];
        List<Vector2> uv = [];
        ShapeMeshUtilities.CreateStrip(1, Points("0 0; 1 0"), vertices, triangles, uv);
        Assert.Equal("0 -0.5; 0 0.5; 1 -0.5; 1 0.5", Text(vertices));
        Assert.Equal([0, 3, 2, 0, 1, 3], triangles);
        Assert.Equal([new(0, 0), new(0, 1), new(0, 0), new(0, 1)], uv);

        ShapeMeshUtilities.CreateStripQuadUVs(1, [.. Points("0 0; 1 0")], vertices, triangles, uv);
        Assert.Equal("0 0.5; 0 -0.5; 1 -0.5; 1 0.5", Text(vertices.Skip(4)));
        Assert.Equal([4, 6, 5, 7, 6, 4], triangles.Skip(6));

        vertices.Clear();
        triangles.Clear();
        var edge = ShapeMeshUtilities.ExtrudeOutline(BorderPosition.Outer, MathF.Sqrt(2), Points(Square), vertices, triangles, uv);
        Assert.Equal("-1 -1; 2 -1; 2 2; -1 2", Text(edge));
        Assert.Equal([6, 1, 7, 1, 6, 0], triangles.TakeLast(6));
    }

    [Fact]
    public void Intersections_with_lines_and_rectangles_are_found()
    {
        Assert.Equal(Vector2.One, Intersection.LineLineIntersection(new(0, 0), new(2, 2), new(0, 2), new(2, 0)));
        Assert.Equal(new Vector2(2, 2), Intersection.LineLineIntersection(new(0, 0), new(2, 2), new(2, 2), new(4, 0)));
        Assert.Null(Intersection.LineLineIntersection(new(0, 0), new(2, 0), new(0, 1), new(2, 1)));
        Assert.Equal(new Vector2(0, 1), Intersection.LineRectIntersection(new(-1, 1), new(5, 1), new(0, 0, 2, 2)));
        Assert.Null(Intersection.LineRectIntersection(new(0.5f, 1), new(1, 1), new(0, 0, 2, 2)));
    }

    [Theory]
    [InlineData(5, "0 2.5 5")]
    [InlineData(7, "0 1.75 3.5 5.25 7")]
    public void Curves_are_sampled_evenly(float length, string places) => Assert.Equal(
        places, string.Join(' ', UiBezierCurve.ResampleCurve([Vector2.Zero, new(length, 0)], 2).Select(p => FormattableString.Invariant($"{p.X}"))));

    [Fact]
    public void Bezier_curve_converts_between_points_and_distances()
    {
        Assert.Equal(new Vector2(0.5f, 0.75f), UiBezierCurve.GetBezier2D(new(0, 0), new(0, 1), new(1, 1), new(1, 0), 0.5f));

        using var game = HeadlessHost.Start(new());
        UiBezierCurve curve = null!;
        game.Do(() =>
        {
            var place = new SceneObject("Curve", asRect: true);
            place.Rect!.SizeDelta = new(200, 100);
            curve = place.Add<UiBezierCurve>();
            curve.ControlPoints = [new() { Position = new(0, 0.5f) }, new() { Position = new(1, 0.5f) }];
            curve.RebuildCurve();
        });
        Assert.Equal(101, curve.CurvePoints.Count);
        Assert.Equal(new Vector3(-100, -50, 0), curve.RelativeToLocalPosition(Vector2.Zero));
        Assert.Equal((-100f, 100f), (curve.GetPointAtPercent(-1, false).X, curve.GetPointAtPercent(2, false).X));
        Assert.Equal(0.25f, curve.FindClosestPositionOnPath(new(-50, 40), 10, 20, 0.001f), 0.01f);
        Assert.Equal(0.3f, curve.FindClosestPositionOnPath(new(-40, 40), 10, 0, 0.001f), 0.0001f);
        Assert.Equal(new Vector2(0, 1), curve.GetNormalAt(50));
    }

    [Fact]
    public void Spline_mesh_follows_the_spline()
    {
        using var game = HeadlessHost.Start(new());
        SplineMeshData mesh = null!;
        float length = 0;
        game.Do(() =>
        {
            var path = new SceneObject("Path");
            var spline = path.Add<SplineController>();
            path.Add<MeshRenderer>();
            spline.SplineVertices = [.. Enumerable.Range(0, 3).Select(i => new SplineController.SplineVertex(new(0, 0, i), Vector3.UnitX, Vector3.UnitY, 0, 0))];
            mesh = path.Add<SplineMesh>().BuildSplineMesh();
            length = spline.Length;
        });
        Assert.Equal("1 0; -1 0; 1 1; -1 1; 1 2; -1 2", Text(mesh.Vertices));
        Assert.All(mesh.Normals, normal => Assert.Equal(Vector3.UnitY, normal));
        Assert.Equal([new(0, 0), new(1, 0), new(0, 1), new(1, 1), new(0, 2), new(1, 2)], mesh.Uv);
        Assert.Equal([0, 2, 1, 1, 2, 3, 2, 4, 3, 3, 4, 5, 0, 0, 0, 0, 0, 0], mesh.Triangles);
        Assert.Equal(2, length);
    }

    [Fact]
    public void Spline_is_sampled_in_equal_steps()
    {
        using var stage = new AnimationStage(("Way", """
            <Object name="Way"><SplineController stepSize="0.3" splinePoints="#a #b #c"/>
              <Object name="A" id="a"><SplinePoint tangentIn="#this" tangentOut="#aOut"/><Object name="Out" id="aOut" pos="0,4"/></Object>
              <Object name="B" id="b" pos="3,0"><SplinePoint tangentIn="#bIn" tangentOut="#this"/><Object name="In" id="bIn" pos="-1,0"/></Object>
              <Object name="C" id="c" pos="5,0"><SplinePoint tangentIn="#this" tangentOut="#this"/></Object>
            </Object>
            """));
        SplineController way = null!;
        stage.Game.Do(() => way = Packaged.Load<SceneObject>("Way")!.Clone().Get<SplineController>()!);
        var steps = way.SplineVertices;
        Assert.All(steps.Zip(steps.Skip(1)), pair => Assert.Equal(0.3f, Vector3.Distance(pair.First.Position, pair.Second.Position), 0.02f));
        Assert.InRange(Vector3.Distance(steps[^1].Position, new(5, 0, 0)), 0, 0.3f);
        Assert.Equal((1, 1), (steps[^1].PointId, (int)MathF.Round(steps[^1].T)));
    }

    [Fact]
    public void Damage_is_evenly_distributed_and_certain_results_draw_no_random_number()
    {
        using var game = HeadlessHost.Start(new() { Assemblies = [typeof(MathHelpers).Assembly] });
        uint luck = MathHelpers.Random;
        Assert.Equal(3, MathHelpers.CalculateDamage(3, 3));
        Assert.False(MathHelpers.RollCriticalHit(0));
        Assert.Equal(luck, MathHelpers.Random);

        var blows = Enumerable.Range(0, 6000).CountBy(_ => MathHelpers.CalculateDamage(-1, 4)).ToDictionary();
        Assert.Equal([-1, 0, 1, 2, 3, 4], blows.Keys.Order());
        Assert.All(blows.Values, times => Assert.InRange(times, 800, 1200));
        Assert.InRange(Enumerable.Range(0, 6000).Count(_ => MathHelpers.RollCriticalHit(0.25f)), 1300, 1700);
    }

    [Theory]
    [InlineData(2, 0.5f, "0.6 0.8")]
    [InlineData(100, 1, "3 4")]
    [InlineData(float.PositiveInfinity, 0, "3 4")]
    public void Movement_step_never_passes_the_target(float speed, float seconds, string step) =>
        Assert.Equal(step, Text([MathHelpers.CalculateMaxTravelDistance(new(3, 0, 4), speed, seconds)]));
}
