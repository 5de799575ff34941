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
