using Quorvel.Engine;
using Quorvel.Simulation;

// The configuration of a match contains its objectives.
[assembly: AuthoredData(typeof(BattleObjective))]

namespace Quorvel;

/// <summary>Identifies the game's assembly, for finding its types.</summary>
public static class GameMarker;
