using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Raises the mana power-up level of a unit kind for mana. It applies to units on the board and to future ones.</summary>
sealed class ManaPowerUpActionSystem(BattleProviders providers) : ActionSystem<ManaPowerUpAction>(providers)
{
    static readonly VisualEffect LevelUpEffect = new(
        "vfx_level_up",
        isOneShotEffect: true,
        VisualEffectPlacement.FixedPosition,
        VisualEffectSource.Generic,
        VisualEffectVisibilityType.AllPlayers,
        parameter: null);

    /// <summary>Checks neither the maximum level nor the player's mana, because power-ups also raise the level.</summary>
    public static void SetManaPowerUpLevel(SimulationFrame frame, PlayerEntity player, string unitId, int level)
    {
        player.SetManaPowerUpLevel(unitId, level);
        foreach (var unit in frame.State.Units)
        {
            if (unit.OwnerId == player.OwnerId && unit.DefinitionId == unitId)
                UpdateUnit(frame.State, unit, level);
        }

        frame.State.BattleStats.GetStatsForPlayer(player.OwnerId).SetManaPowerUpLevel(unitId, level);
    }

    /// <summary>Updates a single unit and shows the level-up effect on it.</summary>
    public static void UpdateUnit(SimulationState state, UnitEntity unit, int level)
    {
        unit.UpdateManaPowerUp(level);
        state.AddSimulationMessage(new SimulationMessages.VisualEffectMessage(LevelUpEffect, unit.EntityId, unit.EntityType));
    }

    protected override void ExecuteAction(SimulationFrame frame, ManaPowerUpAction action)
    {
        var player = frame.State.GetPlayerEntity(action.PlayerId)!;
        var mana = player.GetComponent<ManaComponent>()!;
        var level = player.GetManaPowerUpLevel(action.UnitDefinitionId);
        var cost = battleDataProvider.GetManaPowerUpCost(level);
        if (!ValidateAction(action.PlayerId, frame.State, action.UnitDefinitionId, level, mana, cost))
            return;

        SetManaPowerUpLevel(frame, player, action.UnitDefinitionId, level + 1);
        mana.Pay(frame, cost);
    }

    bool ValidateAction(PlayerId playerId, SimulationState state, string unitId, int level, ManaComponent mana, int cost)
    {
        if (level == battleDataProvider.GetMaxManaPowerUpLevel())
            return Refuse($"Player tried to power up unit {unitId} which is already at max.");
        if (mana.Value < cost)
            return Refuse($"Player tried to power up unit {unitId} but doesn't have enough mana.");
        return state.HasUnitOnBoard(playerId, unitId)
            || Refuse($"Player can't use mana upgrade unit {unitId} when it isn't currently on the board.");
    }
}
