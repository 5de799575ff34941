using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Geometry;

/// <summary>Blows and ways of things that are only shown. A battle has its own, which are the same on every machine.</summary>
public static class MathHelpers
{
    public const float PositiveMaxPositionX = 1000;

    /// <summary>Figures look along z; an angle begins at x.</summary>
    public const float OrientationOffsetInRadians = -MathF.PI / 2;

    /// <summary>A vector shorter than this counts as having no direction.</summary>
    public const float ShortestRelevantVectorLength = 0.001f;

    const float SmallestChance = 0.0001f;

    public static Vector3 RotationAxis { get; } = new(0, -1, 0);

    /// <summary>The number that is drawn next. It is never 0, or all that follow would be 0, too.</summary>
    public static uint Random { get; internal set; }

    static uint Draw()
    {
        uint drawn = Random, next = drawn;
        next ^= next << 13;
        next ^= next >> 17;
        next ^= next << 5;
        Random = next;
        return drawn;
    }

    /// <param name="chance">0 to 1.</param>
    public static bool RollCriticalHit(float chance)
    {
        const uint BitsOfOne = 0x3F800000;
        return chance > SmallestChance && BitConverter.UInt32BitsToSingle(BitsOfOne | Draw() >> 9) - 1 <= chance;
    }

    /// <summary>A random damage from min to max, both included.</summary>
    public static int CalculateDamage(int min, int max) => min == max ? min : min + (int)(Draw() * (ulong)((long)max - min + 1) >> 32);

    public static bool IsTrue((bool X, bool Y, bool Z) v) => v is (true, true, true);
    public static bool IsFalse((bool X, bool Y, bool Z) v) => v is (false, false, false);

    /// <summary>Only the ground (x, z) counts; heights are left out.</summary>
    public static Quaternion CalculateAngleTowardsTargetPosition(Vector3 position, Vector3 target) =>
        Quaternion.CreateFromAxisAngle(RotationAxis, MathF.Atan2(target.Z - position.Z, target.X - position.X) + OrientationOffsetInRadians);

    /// <inheritdoc cref="CalculateAngleTowardsTargetPosition"/>
    public static Vector2 CalculatePreferredVelocity(Vector3 direction, float speed)
    {
        float length = direction.Length();
        return length < ShortestRelevantVectorLength ? default : new Vector2(direction.X, direction.Z) / length * speed;
    }

    /// <summary>The way of one step, which never leads beyond the end of the direction.</summary>
    public static Vector3 CalculateMaxTravelDistance(Vector3 direction, float speed, float timeStep)
    {
        float length = direction.Length(), way = speed * timeStep;
        return length < ShortestRelevantVectorLength ? default : direction / length * (float.IsNaN(way) ? length : MathF.Min(length, way));
    }

    public static bool Approximately(float a, float b, float threshold) => MathF.Abs(a - b) < threshold;

    public static float SqrDistance(this Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b);

    [OnEngineStart]
    internal static void Reset()
    {
        Random = Math.Max(1, (uint)Environment.TickCount);
        Draw();
    }
}
