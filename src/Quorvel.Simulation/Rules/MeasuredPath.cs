using System.Numerics;

namespace Quorvel.Simulation;

/// <summary>A path of the monsters with precomputed lengths.</summary>
public sealed class MeasuredPath
{
    readonly Vector3[] waypoints;
    readonly float[] segments;

    public MeasuredPath(Vector3[] waypoints)
    {
        this.waypoints = waypoints;
        segments = new float[Math.Max(0, waypoints.Length - 1)];
        for (var i = 0; i < segments.Length; i++)
        {
            segments[i] = Vector3.Distance(waypoints[i], waypoints[i + 1]);
            Length += segments[i];
        }
    }

    public float Length { get; }

    /// <param name="position">From 0 at the first waypoint to 1 at the last one.</param>
    public Vector3 GetPoint(float position)
    {
        if (position <= 0 || segments.Length == 0)
            return waypoints[0];

        // Adds up the segments in the same order as for Length, so that 1 is exactly the last waypoint.
        var distance = position * Length;
        var sum = segments[0];
        var segment = 0;
        while (sum < distance && segment < segments.Length - 1)
            sum += segments[++segment];

        // Not Vector3.Lerp, whose rounding depends on the processor: the battle uses these points and must be deterministic.
        var t = 1 - ((sum - distance) / segments[segment]);
        var (from, to) = (waypoints[segment], waypoints[segment + 1]);
        return t >= 1 ? to : from + ((to - from) * Math.Max(0, t));
    }
}
