using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Spawns a chosen unit of the deck on a random slot, for the debug panel and for scripted battles.</summary>
sealed class CheatSystem(BattleProviders providers) : ActionSystem<SpawnSpecificUnitCheatAction>(providers)
{
    protected override void ExecuteAction(SimulationFrame frame, SpawnSpecificUnitCheatAction action)
    {
        var player = frame.State.GetPlayerEntity(action.PlayerId)!;
        var card = battleDataProvider.GetMatchContext().GetPlayer(action.PlayerId)!.Deck[action.UnitIndex];
        if (!SpawnUnitHelper.GetRandomFreePosition(action.PlayerId, frame, randomProvider, battleDataProvider, out var position))
            return;

        var unit = EntityFactory.CreateUnitEntity(
            balancingDataProvider,
            battleDataProvider,
            positionProvider,
            frame.State,
            action.PlayerId,
            action.Tick,
            card.DefinitionId,
            cardLevel: card.CardLevel,
            mergeRank: 1,
            manaPowerUp: player.GetManaPowerUpLevel(card.DefinitionId),
            position,
            recordCreation: !action.NoCost,
            changeContext: null);
        if (!action.NoCost)
            PayIfPossible(frame, player, card.DefinitionId);
        frame.State.AddEntity(unit);
    }

    void PayIfPossible(SimulationFrame frame, PlayerEntity player, string unitId)
    {
        var cost = player.GetFinalUnitCost(battleDataProvider);
        player.SpawnedUnitsCount++;
        frame.State.BattleStats.GetStatsForPlayer(player.OwnerId).RegisterUnitSpawn(unitId);

        var mana = player.GetComponent<ManaComponent>()!;
        if (mana.Value >= cost)
            mana.Pay(frame, cost);
        else
            CoreLogger.Warning(
                LoggerSimulation.Simulation_System,
                $"Not enough mana to spawn {unitId}! Current:{mana.Value} < Needed:{cost}\nCheat is still spawning the unit.");
    }
}
