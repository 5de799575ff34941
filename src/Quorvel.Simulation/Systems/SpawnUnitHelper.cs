using System.Diagnostics.CodeAnalysis;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

public static class SpawnUnitHelper
{
    /// <summary>False when the board is full. One player gets the same slot all through a tick, as long as it stays free.</summary>
    public static bool GetRandomFreePosition(
        PlayerId playerId,
        SimulationFrame frame,
        IRandomProvider randomProvider,
        IBattleSimulationDataProvider battleDataProvider,
        [NotNullWhen(true)] out UnitPosition? position)
    {
        var free = battleDataProvider.GetFreeUnitPositions(frame.State, playerId);
        position = free.Count > 0 ? free[randomProvider.GetIntInRange(playerId, frame.Tick, 0, free.Count)] : null;
        return position is not null;
    }
}
