using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Map;

/// <summary>How a way goes on at its end.</summary>
enum PathType { Once, Loop, PingPong }

/// <summary>
/// A way over a piece of land, walked at even speed. It is written as on the plan of the land: "470,1232 362,1195", from the upper left corner
/// to the right and down.
/// </summary>
sealed class WorldMapPath
{
    readonly Vector2[] points;

    /// <summary>Of each point from the first one, along the way.</summary>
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

    /// <summary>The same way for somebody who comes from elsewhere.</summary>
    public WorldMapPath AddStartPoint(Vector2 point) => new([point, .. points]);

    static Vector2 ParsePoint(string text)
    {
        string[] numbers = text.Split(',');
        if (numbers.Length != 2)
            throw new FormatException($"'{text}' is no place: write 470,1232");
        return MapItemView.FromPlan(new(Number(numbers[0]), Number(numbers[1])));

        static float Number(string text) => float.Parse(text, System.Globalization.CultureInfo.InvariantCulture);
    }

    /// <param name="share">0 to 1 of the way.</param>
    public Vector2 PositionAt(float share)
    {
        float goal = Length * share;
        // A plain loop, for every pest on the map asks in every frame: a lambda here cost 88 bytes each time.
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
