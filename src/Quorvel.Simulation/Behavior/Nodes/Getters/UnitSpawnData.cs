using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>The data of a unit to spawn. Without a position, it gets a random free slot.</summary>
sealed record UnitSpawnData(string UnitDefinitionId, int MergeRank, int ManaPowerUp, int CardLevel, UnitPosition Position);
