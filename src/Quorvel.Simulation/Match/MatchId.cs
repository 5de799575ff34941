using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Names a match for those who draw luck from it. Without a game server the time of day is its name.</summary>
public readonly struct MatchId(IMatch? match) : ISeedProvider
{
    readonly string matchId = match?.Id ?? DateTimeOffset.UtcNow.ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture);

    public long GetRandomSeed() => PseudoRandom.GetSeedFromString(matchId);

    public override string ToString() => matchId;
}
