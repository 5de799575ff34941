using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.SceneObjects;

/// <summary>Extensions for integer rectangles. With a negative size they extend left or down from their corner.</summary>
public static class RectIntExtensions
{
    /// <summary>Rectangles that merely touch do not overlap.</summary>
    public static bool Overlaps(this RectInt rect, RectInt other)
    {
        var (min, max) = Corners(rect);
        var (otherMin, otherMax) = Corners(other);
        return min.X < otherMax.X && otherMin.X < max.X && min.Y < otherMax.Y && otherMin.Y < max.Y;
    }

    public static RectInt Expand(this RectInt rect, int size) =>
        new(rect.X - size, rect.Y - size, rect.Width + 2 * size, rect.Height + 2 * size);

    public static RectInt Encapsulate(this RectInt rect, (int X, int Y) point)
    {
        var (min, max) = Corners(rect);
        int x = Math.Min(min.X, point.X), y = Math.Min(min.Y, point.Y);
        return new(x, y, Math.Max(max.X, point.X) - x, Math.Max(max.Y, point.Y) - y);
    }

    public static RectInt Encapsulate(this RectInt rect, RectInt other)
    {
        var (min, max) = Corners(other);
        return rect.Encapsulate(min).Encapsulate(max);
    }

    public static Vector4 ToVector4(this RectInt rect)
    {
        var (min, max) = Corners(rect);
        return new(min.X, min.Y, max.X, max.Y);
    }

    /// <summary>Row by row from the lowest y, including the upper and right borders.</summary>
    public static IEnumerable<(int X, int Y)> AllPositionsWithinIncludingBounds(this RectInt rect)
    {
        var (min, max) = Corners(rect);
        return new RectInt(min.X, min.Y, max.X - min.X + 1, max.Y - min.Y + 1).Positions();
    }

    static ((int X, int Y) Min, (int X, int Y) Max) Corners(RectInt rect) =>
        ((Math.Min(rect.X, rect.XMax), Math.Min(rect.Y, rect.YMax)), (Math.Max(rect.X, rect.XMax), Math.Max(rect.Y, rect.YMax)));
}
