using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Geometry;

/// <summary>A spline in world space, sampled at equal steps.</summary>
public sealed class SplineController : Component
{
    public enum NormalCalculationType { FromCurve = 0, FromControlPoints = 1 }

    /// <param name="Normal">Points sideways. Its length scales the width of a band along the spline.</param>
    /// <param name="PointId">Index of the control point at or before the vertex.</param>
    /// <param name="T">Progress from that control point to the next, from 0 to 1.</param>
    public readonly record struct SplineVertex(Vector3 Position, Vector3 Normal, Vector3 Up, int PointId, float T);

    /// <summary>Distance along the curve from one vertex to the next.</summary>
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

    /// <summary>Measures the curve in short segments, and adds a vertex after each full step.</summary>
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
                // Flat worlds are viewed from the front, so "up" points towards the viewer.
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

/// <summary>A control point on the curve, with its two tangent handles.</summary>
public sealed class SplinePoint : Component
{
    [Authored] public Transform TangentIn { get; private set; } = null!;
    [Authored] public Transform TangentOut { get; private set; } = null!;
}
