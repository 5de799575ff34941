using Quorvel.Engine;
using Quorvel.Simulation;

// The objectives of a match stand in its configuration.
[assembly: AuthoredData(typeof(BattleObjective))]

namespace Quorvel;

/// <summary>Names the assembly of the game to those who look for its classes.</summary>
public static class GameMarker;
