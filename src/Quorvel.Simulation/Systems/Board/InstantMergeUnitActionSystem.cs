using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Sells a unit of the deck and merges it directly into one on the board.</summary>
sealed class InstantMergeUnitActionSystem(BattleProviders providers) : ActionSystem<InstantMergeUnitAction>(providers)
{
    protected override void ExecuteAction(SimulationFrame frame, InstantMergeUnitAction action)
    {
        if (action.UnitIndex < 0)
        {
            Refuse(FormattableString.Invariant(
                $"Selected Unit index is default value. Expected one of the deck index. Selected Index :{action.UnitIndex} "));
            return;
        }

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
        var unitId = matchPlayer.Deck[action.UnitIndex].DefinitionId;
        if (unitId != action.UnitId)
        {
            CoreLogger.Warning(
                LoggerSimulation.Simulation_System,
                $"New selected unit doesn't match expected unit. Expected:{action.UnitId} Actual:{unitId}");
        }

        var endUnit = state.Units.Find(action.EndUnitId);
        if (!ValidateAction(action, endUnit))
            return;

        UnitUtils.MergeUnits(
            frame,
            action.PlayerId,
            startUnit: null,
            unitId,
            endUnit!,
            battleDataProvider,
            balancingDataProvider,
            randomProvider,
            positionProvider);

        SpawnUnitHelper.Pay(frame, player, matchPlayer, action.UnitId, cost, randomProvider);
    }

    bool ValidateAction(InstantMergeUnitAction action, UnitEntity? endUnit)
    {
        if (endUnit is not null && endUnit.OwnerId != action.PlayerId)
            return Refuse("Player tried to merge units that don't belong to them.");
        if (endUnit is not null && endUnit.Position != action.Position)
            return Refuse("Player tried to merge units that are not at the correct position.");
        return battleDataProvider.AreUnitsMergeableWithUnitId(action.UnitId, endUnit, logError: true);
    }
}
