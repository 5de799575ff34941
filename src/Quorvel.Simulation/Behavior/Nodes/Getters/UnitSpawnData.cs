using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>What a new unit needs. Without a position it takes a free slot.</summary>
sealed record UnitSpawnData(string UnitDefinitionId, int MergeRank, int ManaPowerUp, int CardLevel, UnitPosition Position);
