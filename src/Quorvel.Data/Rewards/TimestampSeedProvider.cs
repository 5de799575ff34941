using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>Draws from a moment, to the second.</summary>
public sealed class TimestampSeedProvider(DateTime source) : ISeedProvider
{
    public long GetRandomSeed() => source.ToEpochSeconds();
}
