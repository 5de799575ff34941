using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Geometry;

/// <summary>A band along a Bezier curve. The curve is sampled once at equal steps, which are then used for drawing and measuring.</summary>
public sealed class UiBezierCurve : Graphic
{
    /// <summary>A control point, relative to the rectangle: (0, 0) is its lower left corner, (1, 1) its upper right one. The tangent extends to both sides of the point.</summary>
    public sealed class BezierPoint
    {
        [Authored] public Vector2 Position;
        [Authored] public Vector2 Tangent;
    }

    Vector2[] curvePoints = [];
    float curveLength;

    [Authored] public float LineWidth { get; set; } = 4;
    [Authored] public float UvTiling { get; set; } = 1;

    /// <summary>Samples between two control points.</summary>
    [Authored] public int BezierInterpolation { get; set; } = 50;

    /// <summary>The step length, relative to the size of the rectangle.</summary>
    [Authored] public float MeshResolution { get; set; } = 0.01f;
    [Authored] public Texture? Picture { get; set; }

    /// <summary>The line begins in the graphic's own colour and ends in this one.</summary>
    [Authored] public Color EndColor { get; set; } = Color.White;
    [Authored] public List<BezierPoint> ControlPoints { get; set; } = [];

    public IReadOnlyList<Vector2> CurvePoints => curvePoints;

    protected override Texture MainTexture => Picture ?? Texture.White;

    protected override void OnCreated() => RebuildCurve();

    // ------------------------------------------------------------------ sampling

    /// <summary>Call it after changing the control points.</summary>
    public void RebuildCurve()
    {
        MarkDirty();
        if (ControlPoints.Count < 2)
        {
            curvePoints = [];
            return;
        }

        var polygon = GetBezierPoints();
        List<Vector2> dense = [];
        for (int a = 0; a < polygon.Count - 3; a += 3)
        {
            for (int i = 0; i <= BezierInterpolation; i++)
                dense.Add(GetBezier2D(polygon[a], polygon[a + 1], polygon[a + 2], polygon[a + 3], (float)i / BezierInterpolation));
        }
        curvePoints = [.. ResampleCurve(dense, MeshResolution)];
        curveLength = GetLength(curvePoints);
    }

    /// <summary>The Bezier polygon: the control points, with two tangent points between each pair.</summary>
    public List<Vector2> GetBezierPoints()
    {
        List<Vector2> points = [];
        for (int i = 0; i < ControlPoints.Count; i++)
        {
            var (position, tangent) = (ControlPoints[i].Position, ControlPoints[i].Tangent);
            if (i > 0)
                points.Add(position - tangent);
            points.Add(position);
            if (i < ControlPoints.Count - 1)
                points.Add(position + tangent);
        }
        return points;
    }

    public static Vector2 GetBezier2D(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t)
    {
        t = Math.Clamp(t, 0, 1);
        Vector2 ab = Vector2.Lerp(a, b, t), bc = Vector2.Lerp(b, c, t), cd = Vector2.Lerp(c, d, t);
        return Vector2.Lerp(Vector2.Lerp(ab, bc, t), Vector2.Lerp(bc, cd, t), t);
    }

    public static float GetLength(IReadOnlyList<Vector2> points)
    {
        float length = 0;
        for (int i = 0; i + 1 < points.Count; i++)
            length += Vector2.Distance(points[i], points[i + 1]);
        return length;
    }

    /// <summary>Resamples the curve at equal steps, as close to the given length as fits.</summary>
    public static List<Vector2> ResampleCurve(IReadOnlyList<Vector2> points, float stepLength)
    {
        float length = GetLength(points);
        int count = (int)MathF.Round(length / stepLength);
        return [.. Enumerable.Range(0, count + 1).Select(i => GetPointAtPosition(points, length / count * i))];
    }

    public static Vector2 GetPointAtPosition(IReadOnlyList<Vector2> points, float x)
    {
        if (x <= 0)
            return points[0];
        float walked = 0;
        for (int i = 0; i + 1 < points.Count; i++)
        {
            float part = Vector2.Distance(points[i], points[i + 1]);
            if (x < walked + part)
                return points[i] + (x - walked) * Normalize(points[i + 1] - points[i]);
            walked += part;
        }
        return points[^1];
    }

    static Vector2 Normalize(Vector2 v) => v.Length() is > 1e-5f and var length ? v / length : Vector2.Zero;

    // ------------------------------------------------------------------ queries

    public Vector2 GetPointAtPosition(float x, bool toWorldSpace)
    {
        var point = GetPointAtPosition(curvePoints, x);
        var place = toWorldSpace ? RelativeToWorldPosition(point) : RelativeToLocalPosition(point);
        return new(place.X, place.Y);
    }

    public Vector2 GetPointAtPercent(float percent, bool toWorldSpace) => GetPointAtPosition(Math.Clamp(percent, 0, 1) * curveLength, toWorldSpace);

    /// <summary>Searches the whole curve coarsely, then narrows the result down by bisection.</summary>
    /// <returns>The position nearest to the world point, as a fraction of the curve's length.</returns>
    public float FindClosestPositionOnPath(Vector2 targetPosition, int findStartPosSteps, int findFinalPosSteps, float targetPrecision)
    {
        float step = 1f / findStartPosSteps, best = 0, nearest = float.MaxValue;
        for (int i = 0; i <= findStartPosSteps; i++)
        {
            if (GetDistance(step * i) is var distance && distance <= nearest)
                (nearest, best) = (distance, step * i);
        }

        float low = MathF.Max(0, best - step), high = MathF.Min(1, best + step);
        for (int i = 0; i < findFinalPosSteps && high - low > targetPrecision; i++)
        {
            best = low + (high - low) / 2;
            if (GetDistance(low) < GetDistance(high))
                high = best;
            else
                low = best;
        }
        return best;

        float GetDistance(float share) => Vector2.DistanceSquared(GetPointAtPercent(share, toWorldSpace: true), targetPosition);
    }

    public Vector3 RelativeToLocalPosition(Vector2 position) => new(Rect.Rect.Min + position * Rect.Rect.Size, 0);
    public Vector3 RelativeToWorldPosition(Vector2 position) => Rect.TransformPoint(RelativeToLocalPosition(position));

    public void TransformControlPoint(BezierPoint point, out Vector3 position, out Vector3 tangent) =>
        (position, tangent) = (RelativeToWorldPosition(point.Position), Rect.TransformVector(new(point.Tangent * Rect.Rect.Size, 0)));

    /// <summary>The direction from the previous curve point to the next.</summary>
    public Vector2 GetTangentAt(int index)
    {
        int before = Math.Max(0, index - 1), after = Math.Min(curvePoints.Length - 1, index + 1);
        return Normalize((curvePoints[after] - curvePoints[before]) * Rect.Rect.Size);
    }

    public Vector2 GetNormalAt(int index) => GetTangentAt(index) is var tangent ? new(-tangent.Y, tangent.X) : default;

    // ------------------------------------------------------------------ drawing

    protected override void BuildMesh(MeshBuffer b)
    {
        if (curvePoints.Length < 2)
            return;
        float half = LineWidth * 0.5f, walked = 0, share = 0;
        // Vertex colours are multiplied by the graphic's own colour when drawn.
        var end = new Color(Ratio(EndColor.R, Color.R), Ratio(EndColor.G, Color.G), Ratio(EndColor.B, Color.B), Ratio(EndColor.A, Color.A));
        for (int i = 0; i < curvePoints.Length; i++)
        {
            var here = Local(i);
            if (i > 0)
            {
                walked += Vector2.Distance(Local(i - 1), here);
                share = Math.Clamp(share + Vector2.Distance(curvePoints[i - 1], curvePoints[i]) / curveLength, 0, 1);
            }
            var side = GetNormalAt(i) * half;
            var color = Color.Lerp(Color.White, end, share);
            float v = walked * UvTiling / LineWidth;
            b.Vertices.Add(new() { Position = here + side, Uv = new(0, v), Color = color });
            b.Vertices.Add(new() { Position = here - side, Uv = new(1, v), Color = color });
            if (i == 0)
                continue;
            foreach (int corner in (ReadOnlySpan<int>)[2 * i - 2, 2 * i, 2 * i - 1, 2 * i - 1, 2 * i, 2 * i + 1])
                b.Triangles.Add((ushort)corner);
        }

        Vector2 Local(int i) => Rect.Rect.Min + curvePoints[i] * Rect.Rect.Size;
        static float Ratio(float to, float from) => from == 0 ? 0 : to / from;
    }
}
