using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Sells the player's next unit on a random slot, or a chosen unit on a chosen slot.</summary>
sealed class SpawnUnitActionSystem(BattleProviders providers) : ActionSystem<SpawnUnitAction>(providers)
{
    public override void Initialize(SimulationFrame frame)
    {
        foreach (var player in battleDataProvider.GetMatchContext().Players)
            SpawnUnitHelper.DrawNextUnit(frame, player, randomProvider);
    }

    protected override void ExecuteAction(SimulationFrame frame, SpawnUnitAction action)
    {
        var state = frame.State;
        var player = state.GetPlayerEntity(action.PlayerId)!;
        var mana = player.GetComponent<ManaComponent>()!;
        var cost = player.GetFinalUnitCost(battleDataProvider);
        if (mana.Value < cost)
        {
            Refuse($"Not enough mana to spawn unit. Current:{mana.Value} < Needed:{cost}");
            return;
        }

        var matchPlayer = battleDataProvider.GetMatchContext().GetPlayer(action.PlayerId)!;
        var card = matchPlayer.Deck[action.UnitIndex >= 0 ? action.UnitIndex : state.GetNextUnitSpawnIndex(action.PlayerId)];
        if (card.DefinitionId != action.UnitId)
        {
            CoreLogger.Warning(
                LoggerSimulation.Simulation_System,
                $"Spawned unit doesn't match expected unit. Expected:{action.UnitId} Actual:{card.DefinitionId}");
        }

        var unit = EntityFactory.CreateUnitEntity(
            balancingDataProvider,
            battleDataProvider,
            positionProvider,
            state,
            action.PlayerId,
            action.Tick,
            action.UnitId,
            cardLevel: card.CardLevel,
            mergeRank: 1,
            manaPowerUp: player.GetManaPowerUpLevel(action.UnitId),
            position: GetPosition(frame, action),
            recordCreation: true,
            changeContext: null);
        SpawnUnitHelper.Pay(frame, player, matchPlayer, action.UnitId, cost, randomProvider);
        state.AddEntity(unit);
    }

    /// <summary>Throws if there is no free slot, because the game only lets players spawn units when there is one.</summary>
    UnitPosition GetPosition(SimulationFrame frame, SpawnUnitAction action)
    {
        if (action.UnitIndex < 0)
        {
            return SpawnUnitHelper.GetRandomFreePosition(action.PlayerId, frame, randomProvider, battleDataProvider, out var position)
                ? position
                : throw BoardIsFull();
        }

        foreach (var unit in frame.State.Units)
        {
            if (unit.OwnerId == action.PlayerId && unit.Position == action.Position)
                throw BoardIsFull();
        }

        return action.Position;
    }

    static InvalidOperationException BoardIsFull() => new("Cannot find free position for unit. Board is full?");
}
