namespace Quorvel.Core;

public static class RandomExtension
{
    /// <summary>A normally distributed number, computed from exactly two draws.</summary>
    public static double GetGaussian(this System.Random rnd, float meanOfDistribution, float standardDeviation)
    {
        var u1 = 1 - rnd.NextDouble();
        var u2 = 1 - rnd.NextDouble();
        return meanOfDistribution + (Math.Sqrt(-2 * Math.Log(u1)) * Math.Sin(2 * Math.PI * u2) * standardDeviation);
    }
}
