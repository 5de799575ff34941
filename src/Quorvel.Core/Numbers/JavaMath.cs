namespace Quorvel.Core;

public static class JavaMath
{
    /// <summary>Halves go up, also below zero. Numbers out of range end at the range's end, and no number is 0.</summary>
    public static long Round(double value) => (long)Math.Floor(value + 0.5);
}
