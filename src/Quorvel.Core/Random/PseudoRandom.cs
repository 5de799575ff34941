namespace Quorvel.Core;

public enum PseudoRandomLoggerTags
{
    PseudoRandom_Error = 0,
}

/// <summary>
/// Stateless random numbers: a value depends on its seed alone, so it is the same on every machine and after any number of draws.
/// To draw several values, merge a new seed for each.
/// </summary>
public static class PseudoRandom
{
    const ulong Gamma = 0x9E3779B97F4A7C15;
    const double DoubleUnit = 1d / (1L << 53);
    const double RangeUnit = DoubleUnit / (1 << 10);

    public static long Mix64(long z)
    {
        var mixed = (ulong)z;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return (long)(mixed ^ (mixed >> 31));
    }

    public static long GetLong(long seed) => Mix64(seed + unchecked((long)Gamma)) + Mix64(seed);

    /// <summary>In [0, 1).</summary>
    public static double GetDouble(long seed) => ((ulong)Mix64(seed) >> 11) * DoubleUnit;

    /// <summary>
    /// In [min, max). Fractions are truncated towards zero, so a range that spans zero yields 0 twice as often as its neighbours,
    /// and a range below zero excludes min instead of max.
    /// </summary>
    public static long GetLongInRange(long seed, long min, long max) => (long)GetDoubleInRange(seed, min, max);

    public static int GetIntInRange(long seed, int min, int max) => (int)GetLongInRange(seed, min, max);

    public static double GetDoubleInRange(long seed, double min, double max) => min + ((max - min) * GetRangeFraction(seed));

    public static float GetFloatInRange(long seed, float min, float max) => (float)GetDoubleInRange(seed, min, max);

    /// <summary>Compares with a draw from 1 to 99: a probability of 0.5 succeeds in 50 of 99 cases, and 0.99 always.</summary>
    public static bool IsRangeInProbability(long seed, float probability)
    {
        var draw = GetIntInRange(seed, 1, 100);
        return (int)(probability * 100f) >= draw;
    }

    public static int GetSeedFromString(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return 0;

        var even = 5381;
        var odd = 5381;
        for (var i = 0; i < text.Length; i += 2)
        {
            even = (even * 33) ^ text[i];
            if (i + 1 < text.Length)
                odd = (odd * 33) ^ text[i + 1];
        }

        return even + (odd * 1566083941);
    }

    /// <summary>
    /// Combines integers and seed providers into one seed, in any order; nulls are skipped. Other types, such as bytes, enumeration
    /// values and strings, count as zero.
    /// </summary>
    public static MergedSeed MergeSeeds(params ReadOnlySpan<object?> parts)
    {
        var seed = 0L;
        var mergedSeeds = new List<long>(parts.Length);
        foreach (var part in parts)
        {
            if (part is null)
                continue;

            var value = ParseSeed(part);
            seed ^= value;
            mergedSeeds.Add(value);
        }

        return new MergedSeed(seed, mergedSeeds);
    }

    public static T GetByEqualProbability<T>(long seed, IReadOnlyList<T> items)
    {
        // One draw in 2^54 yields the count itself, and one in 2^64 a negative number.
        var index = Math.Clamp(GetIntInRange(seed, 0, items.Count), 0, Math.Max(0, items.Count - 1));
        return items[index];
    }

    public static T GetByProbability<T>(long seed, IReadOnlyList<(T Item, int Weight)> probabilities)
    {
        var total = 0;
        foreach (var (_, weight) in probabilities)
            total = checked(total + weight);

        var draw = GetIntInRange(seed, 0, total);
        foreach (var (item, weight) in probabilities)
        {
            if (draw < weight)
                return item;

            draw -= weight;
        }

        return probabilities[probabilities.Count - 1].Item;
    }

    static long ParseSeed(object part)
    {
        switch (part)
        {
            case short value:
                return value;
            case ushort value:
                return value;
            case int value:
                return value;
            case uint value:
                return value;
            case long value:
                return value;
            case ulong value:
                return checked((long)value);
            case ISeedProvider provider:
                return provider.GetRandomSeed();
            default:
                CoreLogger.Warning(
                    PseudoRandomLoggerTags.PseudoRandom_Error,
                    $"Tried to merge random seeds with object of type {part.GetType().FullName}");
                return 0;
        }
    }

    /// <summary>In [0, 1], except for long.MinValue, which has no positive counterpart and gives -1.</summary>
    static double GetRangeFraction(long seed)
    {
        var draw = GetLong(seed);
        return (draw < 0 ? -draw : draw) * RangeUnit;
    }
}
