namespace Quorvel.Core;

/// <summary>The seed made of several, and what each of them gave.</summary>
public sealed class MergedSeed(long seed, List<long> mergedSeeds)
{
    public long Seed { get; } = seed;
    public List<long> MergedSeeds { get; } = mergedSeeds;
}
