using System.Diagnostics.CodeAnalysis;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Says which unit comes next, and finds places for new ones.</summary>
public static class SpawnUnitHelper
{
    /// <summary>Takes the price of a new unit. The next one costs more, and another card is due.</summary>
    internal static void Pay(SimulationFrame frame, PlayerEntity player, MatchPlayer matchPlayer, string unitId, int cost, IRandomProvider randomProvider)
    {
        player.GetComponent<ManaComponent>()!.Pay(frame, cost);
        player.SpawnedUnitsCount++;
        DrawNextUnit(frame, matchPlayer, randomProvider);
        frame.State.BattleStats.GetStatsForPlayer(player.OwnerId).RegisterUnitSpawn(unitId);
    }

    /// <summary>The player's deck is drawn from anew whenever the unit that was due has come.</summary>
    public static void DrawNextUnit(SimulationFrame frame, MatchPlayer player, IRandomProvider randomProvider) =>
        frame.State.GetSystemState<SpawnUnitActionSystemState>().GetPlayerSystemState(player.Id).NextSpawnIndex =
            randomProvider.GetIntInRange(player.Id, frame.Tick, 0, player.Deck.Count);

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

    public static int GetFreeSlots(IntVector2 boardSize, IReadOnlyCollection<IntVector2> occupied) =>
        (boardSize.X * boardSize.Y) - occupied.Count;

    /// <summary>For boards outside a battle, where the caller draws the luck. Counts column by column.</summary>
    /// <param name="randomIndex">The number of the free slot, below <see cref="GetFreeSlots"/>.</param>
    public static bool GetRandomFreePosition(
        int boardIndex,
        IntVector2 boardSize,
        IReadOnlyCollection<IntVector2> occupied,
        int randomIndex,
        [NotNullWhen(true)] out UnitPosition? position)
    {
        for (var x = 0; x < boardSize.X; x++)
        {
            for (var y = 0; y < boardSize.Y; y++)
            {
                var slot = new IntVector2(x, y);
                if (occupied.Contains(slot) || randomIndex-- > 0)
                    continue;

                position = new UnitPosition(boardIndex, slot, false);
                return true;
            }
        }

        position = null;
        return false;
    }
}
