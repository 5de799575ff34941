namespace Quorvel.Engine;

/// <summary>Random numbers for visuals only. Rewards and the simulation use seeds of their own.</summary>
public static class Rnd
{
    static Random random = new();

    /// <summary>In [0, 1).</summary>
    public static float Value => random.NextSingle();

    /// <summary>A random number in [a, b].</summary>
    public static float Range(float a, float b) => a + (b - a) * random.Next(1 << 24) / ((1 << 24) - 1);

    /// <summary>A random number in [a, b).</summary>
    public static int Range(int a, int b) => a < b ? random.Next(a, b) : a;

    public static void Seed(int seed) => random = new(seed);

    [OnEngineStart]
    internal static void Reset() => random = new();
}
