using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Map;

/// <summary>What happens at the end of a path.</summary>
enum PathType { Once, Loop, PingPong }

/// <summary>
/// A path across a section of the map, walked at constant speed. Written in the coordinates of the map's plan: "470,1232 362,1195", from the upper
/// left corner to the right and down.
/// </summary>
sealed class WorldMapPath
{
    readonly Vector2[] points;

    /// <summary>The distance of each point from the start, along the path.</summary>
    readonly float[] distances;

    WorldMapPath(Vector2[] points)
    {
        this.points = points;
        distances = new float[points.Length];
        for (int i = 1; i < points.Length; i++)
            distances[i] = distances[i - 1] + Vector2.Distance(points[i - 1], points[i]);
    }

    public Vector2 Start => points[0];
    public Vector2 End => points[^1];
    public float Length => distances[^1];

    public static WorldMapPath Parse(string text) => new([.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(ParsePoint)]);

    /// <summary>Returns the same path with another starting point.</summary>
    public WorldMapPath AddStartPoint(Vector2 point) => new([point, .. points]);

    static Vector2 ParsePoint(string text)
    {
        string[] numbers = text.Split(',');
        if (numbers.Length != 2)
            throw new FormatException($"'{text}' is not a position; expected x,y as in 470,1232");
        return MapItemView.FromPlan(new(Number(numbers[0]), Number(numbers[1])));

        static float Number(string text) => float.Parse(text, System.Globalization.CultureInfo.InvariantCulture);
    }

    /// <param name="share">The share of the path covered, from 0 to 1.</param>
    public Vector2 PositionAt(float share)
    {
        float goal = Length * share;
        // A plain loop, as every monster on the map calls this in each frame: a lambda allocated 88 bytes per call.
        int next = 0;
        while (next < distances.Length && distances[next] < goal)
            next++;
        if (share <= 0 || next == 0)
            return Start;
        if (next == distances.Length)
            return End;
        float part = (goal - distances[next - 1]) / (distances[next] - distances[next - 1]);
        return Vector2.Lerp(points[next - 1], points[next], Math.Clamp(part, 0, 1));
    }
}
