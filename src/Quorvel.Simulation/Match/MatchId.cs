using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Names a match for those who draw luck from it. Without a game server, the second it begins in is its name.</summary>
public readonly struct MatchId(IMatch? match, DateTime utcNow) : ISeedProvider
{
    readonly string matchId = match?.Id ?? utcNow.ToEpochSeconds().ToString(CultureInfo.InvariantCulture);

    public long GetRandomSeed() => PseudoRandom.GetSeedFromString(matchId);

    public override string ToString() => matchId;
}
