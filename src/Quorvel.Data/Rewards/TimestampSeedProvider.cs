using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Uses a time as the seed, to the second.</summary>
public sealed class TimestampSeedProvider(DateTime source) : ISeedProvider
{
    public long GetRandomSeed() => source.ToEpochSeconds();
}
