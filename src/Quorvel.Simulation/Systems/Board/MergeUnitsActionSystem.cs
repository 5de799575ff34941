namespace Quorvel.Simulation;

/// <summary>Merges two units into one of the next rank in the second one's slot.</summary>
sealed class MergeUnitsActionSystem(BattleProviders providers) : ActionSystem<MergeUnitsAction>(providers)
{
    protected override void ExecuteAction(SimulationFrame frame, MergeUnitsAction action)
    {
        var startUnit = frame.State.Units.Find(action.StartUnitId);
        var endUnit = frame.State.Units.Find(action.EndUnitId);
        if (!ValidateAction(action, startUnit, endUnit))
            return;

        UnitUtils.MergeUnits(
            frame,
            action.PlayerId,
            startUnit,
            startUnit!.DefinitionId,
            endUnit!,
            battleDataProvider,
            balancingDataProvider,
            randomProvider,
            positionProvider);
    }

    bool ValidateAction(MergeUnitsAction action, UnitEntity? startUnit, UnitEntity? endUnit)
    {
        if (action.StartUnitId.PlayerId != action.PlayerId || action.EndUnitId.PlayerId != action.PlayerId)
            return Refuse("Player tried to merge units that don't belong to them.");
        if (startUnit is not null
            && endUnit is not null
            && (startUnit.Position != action.StartPosition || endUnit.Position != action.EndPosition))
        {
            return Refuse("Player tried to merge units that are not at the correct position.");
        }

        return battleDataProvider.AreUnitsMergeable(startUnit, endUnit, logError: true);
    }
}
