using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Casts one of the player's remaining spells: its graphs run on the player entity, and its cooldown starts.</summary>
sealed class UseSpellActionSystem(BattleProviders providers) : ActionSystem<UseSpellAction>(providers)
{
    protected override void ExecuteAction(SimulationFrame frame, UseSpellAction action)
    {
        var state = frame.State;
        var spellId = action.SpellDefinitionId;
        var spell = balancingDataProvider.Get<SpellDefinition>(spellId);
        var player = state.GetPlayerEntity(action.PlayerId)!;
        var spellState = state.GetSystemState<UseSpellActionSystemState>().GetPlayerSystemState(action.PlayerId);
        if (!ValidateAction(frame, spell, player, spellState))
            return;

        var behaviors = battleDataProvider.GetBehaviors(spellId);
        behaviors.SetEntityData(player.GetEntityData());
        player.AddBehaviors(spellId, behaviors);
        player.RaiseSpellUsed(spellId);
        spellState.SetReadyTick(spellId, frame.Tick + TickUtils.SecondsToTicks(spell.Cooldown));
        state.BattleStats.GetStatsForPlayer(action.PlayerId).AddSpellUsage(spellId);
    }

    /// <summary>Only logs the first reason why the spell cannot be cast.</summary>
    bool ValidateAction(
        SimulationFrame frame, SpellDefinition spell, PlayerEntity player, UseSpellActionSystemState.PlayerState spellState)
    {
        var spellId = spell.DefinitionId;

        // A spell that was cast once stays unlocked.
        if (!spellState.GetReadyTick(spellId, out var readyTick) && !ValidateSpellIsUnlocked(frame, spell))
            return false;
        if (frame.Tick < readyTick)
            return Refuse($"Spell {spellId} is on cooldown.");
        return ValidateSpellSpecificActivationConditions(spellId, player.OwnerId, frame.State) && ValidateAndReduceSpellAmount(spellId, player);
    }

    bool ValidateSpellSpecificActivationConditions(string spellId, PlayerId playerId, SimulationState state) =>
        SpellActivationHelper.CheckActivationConditions(spellId, state, playerId, battleDataProvider)
        || Refuse($"Spell {spellId} cannot be activated.");

    /// <summary>Must be the last check, because passing it uses up a cast.</summary>
    static bool ValidateAndReduceSpellAmount(string spellId, PlayerEntity player)
    {
        if (player.GetAvailableSpellAmount(spellId) <= 0)
            return Refuse($"Spell {spellId} is not available for player {player.EntityId}.");
        player.AvailableSpellAmounts[spellId]--;
        return true;
    }

    static bool ValidateSpellIsUnlocked(SimulationFrame frame, SpellDefinition spell)
    {
        var wave = frame.State.GetCurrentWave();
        return SpellActivationHelper.IsActiveInWave(wave, spell, frame.State)
            || Refuse($"Spell {spell.DefinitionId} is not usable in wave {wave}.");
    }
}
