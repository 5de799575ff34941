using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Geometry;

public static class Intersection
{
    /// <summary>The intersection of two segments, end points included. Null if they do not meet or are parallel.</summary>
    public static Vector2? LineLineIntersection(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4)
    {
        Vector2 r = p2 - p1, s = p4 - p3;
        float cross = r.X * s.Y - r.Y * s.X;
        float u = (r.X * (p1.Y - p3.Y) - (p1.X - p3.X) * r.Y) / cross;
        float t = ((p1.Y - p3.Y) * s.X - (p1.X - p3.X) * s.Y) / cross;
        return u is >= 0 and <= 1 && t is >= 0 and <= 1 ? p1 + r * t : null;
    }

    /// <summary>The first intersection with a side of the rectangle, in the order left, right, top, bottom.</summary>
    public static Vector2? LineRectIntersection(Vector2 p1, Vector2 p2, RectF rect)
    {
        Vector2 low = rect.Min, high = rect.Max, upperLeft = new(low.X, high.Y), lowerRight = new(high.X, low.Y);
        return LineLineIntersection(p1, p2, low, upperLeft)
            ?? LineLineIntersection(p1, p2, lowerRight, high)
            ?? LineLineIntersection(p1, p2, upperLeft, high)
            ?? LineLineIntersection(p1, p2, low, lowerRight);
    }
}
