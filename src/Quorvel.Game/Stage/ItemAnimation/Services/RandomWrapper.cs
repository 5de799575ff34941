using System.Numerics;

namespace Quorvel.ItemAnimation;

/// <summary>A container's random number generator. The same seed reproduces the same values.</summary>
public sealed class RandomWrapper
{
    static int seedCounter = Environment.TickCount;

    /// <summary>Created on first use, because it is large, and most items need no random values.</summary>
    System.Random? random;
    int seed;

    public RandomWrapper() : this(seedCounter++) { }
    public RandomWrapper(int seed) => Seed = seed;

    public int Seed
    {
        get => seed;
        set
        {
            seed = value;
            Reset();
        }
    }

    public void Reset() => random = null;

    /// <summary>In [0, 1).</summary>
    public double NextDouble() => (random ??= new(seed)).NextDouble();
    public float NextFloat() => (float)NextDouble();
    public bool NextBool() => NextDouble() > 0.5;

    public int Range(int minInclusive, int maxExclusive) => (int)(minInclusive + NextDouble() * (maxExclusive - minInclusive));
    public float Range(float minInclusive, float maxInclusive) => (float)(minInclusive + NextDouble() * (maxInclusive - minInclusive));

    public Vector3 Range(Vector3 min, Vector3 max)
    {
        float x = Range(min.X, max.X), y = Range(min.Y, max.Y), z = Range(min.Z, max.Z);
        return new(x, y, z);
    }
}
