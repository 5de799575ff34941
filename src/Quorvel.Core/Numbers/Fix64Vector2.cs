namespace Quorvel.Core;

/// <summary>A position or an offset on a battle board.</summary>
public readonly record struct Fix64Vector2(Fix64 X, Fix64 Y)
{
    public Fix64Vector2(float x, float y) : this((Fix64)x, (Fix64)y)
    {
    }

    public static Fix64Vector2 Zero => default;

    public Fix64 SqrMagnitude => (X * X) + (Y * Y);

    public static Fix64Vector2 operator +(Fix64Vector2 left, Fix64Vector2 right) => new(left.X + right.X, left.Y + right.Y);
    public static Fix64Vector2 operator -(Fix64Vector2 left, Fix64Vector2 right) => new(left.X - right.X, left.Y - right.Y);
    public static Fix64Vector2 operator *(Fix64Vector2 vector, Fix64 factor) => new(vector.X * factor, vector.Y * factor);

    public override string ToString() => $"({X}, {Y})";
}
