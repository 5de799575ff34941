using System.Globalization;
using System.Numerics;

namespace Quorvel.Core;

/// <summary>A grid cell of a board, or the offset between two cells.</summary>
public struct IntVector2 : IEquatable<IntVector2>, IFormattable
{
    public static readonly IntVector2 UndefinedBoardPosition = new(-1, -1);
    public static readonly IntVector2 Zero = new(0, 0);
    public static readonly IntVector2 One = new(1, 1);
    public static readonly IntVector2 Up = new(0, 1);
    public static readonly IntVector2 Down = new(0, -1);
    public static readonly IntVector2 Left = new(-1, 0);
    public static readonly IntVector2 Right = new(1, 0);

    public IntVector2(int x, int y)
    {
        X = x;
        Y = y;
    }

    public int X { get; set; }
    public int Y { get; set; }

    public readonly float Magnitude => MathF.Sqrt(SqrMagnitude);
    public readonly int SqrMagnitude => (X * X) + (Y * Y);

    public int this[int index]
    {
        readonly get => index switch
        {
            0 => X,
            1 => Y,
            _ => throw InvalidIndex(index),
        };
        set
        {
            switch (index)
            {
                case 0:
                    X = value;
                    break;
                case 1:
                    Y = value;
                    break;
                default:
                    throw InvalidIndex(index);
            }
        }
    }

    public static IntVector2 operator -(IntVector2 vector) => new(-vector.X, -vector.Y);
    public static IntVector2 operator +(IntVector2 a, IntVector2 b) => new(a.X + b.X, a.Y + b.Y);
    public static IntVector2 operator -(IntVector2 a, IntVector2 b) => new(a.X - b.X, a.Y - b.Y);
    public static IntVector2 operator *(IntVector2 a, IntVector2 b) => new(a.X * b.X, a.Y * b.Y);
    public static IntVector2 operator *(int factor, IntVector2 vector) => new(factor * vector.X, factor * vector.Y);
    public static IntVector2 operator *(IntVector2 vector, int factor) => factor * vector;
    public static IntVector2 operator /(IntVector2 vector, int divisor) => new(vector.X / divisor, vector.Y / divisor);
    public static bool operator ==(IntVector2 a, IntVector2 b) => a.Equals(b);
    public static bool operator !=(IntVector2 a, IntVector2 b) => !a.Equals(b);

    public static implicit operator Vector2(IntVector2 vector) => new(vector.X, vector.Y);

    public static float Distance(IntVector2 a, IntVector2 b)
    {
        float x = a.X - b.X;
        float y = a.Y - b.Y;
        return MathF.Sqrt((y * y) + (x * x));
    }

    public static IntVector2 Min(IntVector2 a, IntVector2 b) => new(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y));
    public static IntVector2 Max(IntVector2 a, IntVector2 b) => new(Math.Max(a.X, b.X), Math.Max(a.Y, b.Y));
    public static IntVector2 Scale(IntVector2 a, IntVector2 b) => a * b;

    /// <summary>Parses a cell written as "2,1".</summary>
    public static IntVector2 Parse(string text) =>
        text.Split(',') is [var first, var second]
        && int.TryParse(first, CultureInfo.InvariantCulture, out int x) && int.TryParse(second, CultureInfo.InvariantCulture, out int y)
            ? new(x, y)
            : throw new FormatException($"'{text}' is not a cell, such as 2,1.");

    public static IntVector2 FloorToInt(Vector2 vector) => new((int)MathF.Floor(vector.X), (int)MathF.Floor(vector.Y));
    public static IntVector2 CeilToInt(Vector2 vector) => new((int)MathF.Ceiling(vector.X), (int)MathF.Ceiling(vector.Y));

    /// <summary>Rounds halves to the nearest even number.</summary>
    public static IntVector2 RoundToInt(Vector2 vector) => new((int)MathF.Round(vector.X), (int)MathF.Round(vector.Y));

    public void Set(int x, int y)
    {
        X = x;
        Y = y;
    }

    public void Scale(IntVector2 scale) => this *= scale;

    public void Clamp(IntVector2 min, IntVector2 max) => this = Min(max, Max(min, this));

    public readonly bool Equals(IntVector2 other) => X == other.X && Y == other.Y;
    public override readonly bool Equals(object? obj) => obj is IntVector2 other && Equals(other);
    public override readonly int GetHashCode() => X ^ (Y << 2);

    public override readonly string ToString() => ToString(null, null);
    public readonly string ToString(string? format) => ToString(format, null);

    public readonly string ToString(string? format, IFormatProvider? formatProvider)
    {
        var provider = formatProvider ?? CultureInfo.InvariantCulture.NumberFormat;
        return $"({X.ToString(format, provider)}, {Y.ToString(format, provider)})";
    }

    static IndexOutOfRangeException InvalidIndex(int index) =>
        new(string.Create(CultureInfo.InvariantCulture, $"Invalid IntVector2 index addressed: {index}!"));
}
