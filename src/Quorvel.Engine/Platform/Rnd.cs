namespace Quorvel.Engine;

/// <summary>Luck for looks only. What is granted or simulated has seeds of its own.</summary>
public static class Rnd
{
    static Random random = new();

    /// <summary>0 to 1.</summary>
    public static float Value => random.NextSingle();

    /// <summary>A random number from a to b, both included.</summary>
    public static float Range(float a, float b) => a + (b - a) * random.Next(1 << 24) / ((1 << 24) - 1);

    /// <summary>Without <paramref name="b"/>.</summary>
    public static int Range(int a, int b) => a < b ? random.Next(a, b) : a;

    public static void Seed(int seed) => random = new(seed);

    [OnEngineStart]
    internal static void Reset() => random = new();
}
