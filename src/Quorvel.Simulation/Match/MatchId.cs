using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>A match's id as a random seed. Without a game server, the given time in seconds serves as the id.</summary>
public readonly struct MatchId(IMatch? match, DateTime utcNow) : ISeedProvider
{
    readonly string matchId = match?.Id ?? utcNow.ToEpochSeconds().ToString(CultureInfo.InvariantCulture);

    public long GetRandomSeed() => PseudoRandom.GetSeedFromString(matchId);

    public override string ToString() => matchId;
}
