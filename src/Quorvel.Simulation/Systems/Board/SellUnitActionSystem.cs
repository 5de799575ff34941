namespace Quorvel.Simulation;

/// <summary>Sells a unit. The refund depends on the price of the player's next unit, not on what this one cost.</summary>
sealed class SellUnitActionSystem(BattleProviders providers) : ActionSystem<SellUnitAction>(providers)
{
    protected override void ExecuteAction(SimulationFrame frame, SellUnitAction action)
    {
        var state = frame.State;
        var unit = state.Units.Find(action.SellUnitId);
        if (!ValidateAction(action, unit))
            return;

        unit!.ChangeContext = new ChangeContext(false, unit.DefinitionId, null);
        var player = state.GetPlayerEntity(action.PlayerId)!;
        var refund = battleDataProvider.GetUnitSellReturn(player.GetFinalUnitCost(battleDataProvider), unit.MergeRank);

        // Like every gain, the refund counts from the next tick on.
        player.GetComponent<ManaComponent>()!.AddModifierIfApplicable(
            new ValueModifier<int>(frame.Tick, unit.EntityId, ModifierTag.Mana, refund));
        state.AddSimulationMessage(new SimulationMessages.UnitSoldMessage(unit.DefinitionId, refund, unit.Position));
        state.RemoveEntity(unit.EntityId, EntityType.Unit);
        state.BattleStats.GetStatsForPlayer(action.PlayerId).RegisterUnitSell();
    }

    static bool ValidateAction(SellUnitAction action, UnitEntity? unit)
    {
        if (action.SellUnitId.PlayerId != action.PlayerId)
            return Refuse("Player tried to sell a unit that don't belong to them.");
        return unit is not null || Refuse("Player tried to sell a unit that doesnt exist.");
    }
}
