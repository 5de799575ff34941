using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Geometry;

/// <summary>Damage and movement maths for display only. Battles have their own, which is deterministic across machines.</summary>
public static class MathHelpers
{
    public const float PositiveMaxPositionX = 1000;

    /// <summary>Figures face along z, but angles are measured from x.</summary>
    public const float OrientationOffsetInRadians = -MathF.PI / 2;

    /// <summary>A vector shorter than this counts as having no direction.</summary>
    public const float ShortestRelevantVectorLength = 0.001f;

    const float SmallestChance = 0.0001f;

    public static Vector3 RotationAxis { get; } = new(0, -1, 0);

    /// <summary>The next random number. Never 0, because all following numbers would be 0 as well.</summary>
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

    /// <summary>A random damage between min and max, inclusive.</summary>
    public static int CalculateDamage(int min, int max) => min == max ? min : min + (int)(Draw() * (ulong)((long)max - min + 1) >> 32);

    public static bool IsTrue((bool X, bool Y, bool Z) v) => v is (true, true, true);
    public static bool IsFalse((bool X, bool Y, bool Z) v) => v is (false, false, false);

    /// <summary>The angle on the ground plane (x, z); heights are ignored.</summary>
    public static Quaternion CalculateAngleTowardsTargetPosition(Vector3 position, Vector3 target) =>
        Quaternion.CreateFromAxisAngle(RotationAxis, MathF.Atan2(target.Z - position.Z, target.X - position.X) + OrientationOffsetInRadians);

    /// <summary>The velocity along the direction, projected onto the ground plane (x, z).</summary>
    public static Vector2 CalculatePreferredVelocity(Vector3 direction, float speed)
    {
        float length = direction.Length();
        return length < ShortestRelevantVectorLength ? default : new Vector2(direction.X, direction.Z) / length * speed;
    }

    /// <summary>The movement of one time step, never longer than the direction itself.</summary>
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
