namespace Quorvel.Simulation;

/// <summary>Merges two units into a better one, which stands where the second stood.</summary>
sealed class MergeUnitsActionSystem(BattleProviders providers) : ActionSystem<MergeUnitsAction>(providers)
{
    protected override void ExecuteAction(SimulationFrame frame, MergeUnitsAction action)
    {
        var state = frame.State;
        var startUnit = state.Units.Find(action.StartUnitId);
        var endUnit = state.Units.Find(action.EndUnitId);
        if (!ValidateAction(action, startUnit, endUnit))
            return;

        // What the units do at their end may depend on how it came.
        var changeContext = new ChangeContext(true, startUnit!.DefinitionId, endUnit!.DefinitionId, endUnit.EntityId);
        startUnit.ChangeContext = changeContext;
        endUnit.ChangeContext = changeContext;
        state.RemoveEntity(startUnit.EntityId, EntityType.Unit);
        state.RemoveEntity(endUnit.EntityId, EntityType.Unit);
        UnitUtils.MergeUnits(
            frame,
            action.PlayerId,
            action.Tick,
            endUnit,
            startUnit.DefinitionId,
            action.EndPosition,
            changeContext,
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
