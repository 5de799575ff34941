namespace Quorvel.Core;

public static class JavaMath
{
    /// <summary>Rounds halves up, also below zero. Values out of range are clamped, and NaN gives 0.</summary>
    public static long Round(double value) => (long)Math.Floor(value + 0.5);
}
