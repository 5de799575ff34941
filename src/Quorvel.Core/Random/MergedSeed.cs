namespace Quorvel.Core;

/// <summary>A combined seed, and the seeds it was made from.</summary>
public sealed class MergedSeed(long seed, List<long> mergedSeeds)
{
    public long Seed { get; } = seed;
    public List<long> MergedSeeds { get; } = mergedSeeds;
}
