using System.Diagnostics.CodeAnalysis;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Draws the next units and finds free slots for new ones.</summary>
public static class SpawnUnitHelper
{
    /// <summary>Takes the price of a new unit, which makes the next one more expensive, and draws the next unit.</summary>
    internal static void Pay(SimulationFrame frame, PlayerEntity player, MatchPlayer matchPlayer, string unitId, int cost, IRandomProvider randomProvider)
    {
        player.GetComponent<ManaComponent>()!.Pay(frame, cost);
        player.SpawnedUnitsCount++;
        DrawNextUnit(frame, matchPlayer, randomProvider);
        frame.State.BattleStats.GetStatsForPlayer(player.OwnerId).RegisterUnitSpawn(unitId);
    }

    /// <summary>Draws the player's next unit from the deck.</summary>
    public static void DrawNextUnit(SimulationFrame frame, MatchPlayer player, IRandomProvider randomProvider) =>
        frame.State.GetSystemState<SpawnUnitActionSystemState>().GetPlayerSystemState(player.Id).NextSpawnIndex =
            randomProvider.GetIntInRange(player.Id, frame.Tick, 0, player.Deck.Count);

    /// <summary>False if the board is full. Within a tick, a player gets the same slot as long as the board does not change.</summary>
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

    /// <summary>For boards outside a battle, where the caller draws the random number. Slots are counted column by column.</summary>
    /// <param name="randomIndex">The index of the free slot, less than <see cref="GetFreeSlots"/>.</param>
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
