using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Checks whether a spell can be cast. Shared by the battle's rules, the spell bar and the bot.</summary>
public static class SpellActivationHelper
{
    public static bool IsActiveInWave(uint currentWave, SpellDefinition spellDefinition, IReadOnlySimulationState state) =>
        currentWave >= (long)spellDefinition.UnlockWave && (!spellDefinition.IsBossPhaseOnly || state.IsBossPhaseActive());

    /// <summary>Whether the player has the spell and can cast it in this tick, and it would have an effect.</summary>
    public static bool IsReady(
        SpellDefinition spell, IReadOnlySimulationFrame frame, PlayerId playerId, IBattleSimulationDataProvider battleDataProvider) =>
        IsActiveInWave(frame.State.GetCurrentWave(), spell, frame.State)
        && CheckActivationConditions(spell.DefinitionId, frame.State, playerId, battleDataProvider)
        && frame.State.GetPlayerEntity(playerId)?.GetAvailableSpellAmount(spell.DefinitionId) != 0
        && (!frame.State.GetSpellReadyTick(playerId, spell.DefinitionId, out var readyTick) || frame.Tick >= readyTick);

    /// <summary>Whether the spell would have an effect.</summary>
    public static bool CheckActivationConditions(
        string spellDefinitionId, IReadOnlySimulationState state, PlayerId playerId, IBattleSimulationDataProvider battleDataProvider) =>
        spellDefinitionId switch
        {
            "spell_petrify" => CheckPetrifyActivationConditions(state, playerId),
            "spell_cloning" => CheckCloningActivationConditions(state, playerId, battleDataProvider),
            "spell_allIn" => CheckAllInActivationConditions(state, playerId),
            "spell_secondChance" => CheckSecondChanceActivationConditions(state, playerId),
            _ => true,
        };

    /// <summary>Requires a unit of the opponent that is not petrified yet.</summary>
    static bool CheckPetrifyActivationConditions(IReadOnlySimulationState state, PlayerId playerId)
    {
        for (var i = 0; i < state.Units.Count; i++)
        {
            if (state.Units[i].OwnerId != playerId && !state.Units[i].HasModifier(ModifierTag.Petrify))
                return true;
        }

        return false;
    }

    /// <summary>Requires that the player has bought a unit and has a free slot for the clone.</summary>
    static bool CheckCloningActivationConditions(
        IReadOnlySimulationState state,
        PlayerId playerId,
        IBattleSimulationDataProvider battleDataProvider) =>
        state.GetPlayerEntity(playerId)?.SpawnedUnitsCount >= 1 && battleDataProvider.HasFreeUnitPosition(state, playerId);

    /// <summary>Requires a boss on the player's own board.</summary>
    static bool CheckAllInActivationConditions(IReadOnlySimulationState state, PlayerId playerId)
    {
        for (var i = 0; i < state.Monsters.Count; i++)
        {
            if (state.Monsters[i].IsBoss && state.Monsters[i].OwnerId == playerId)
                return true;
        }

        return false;
    }

    static bool CheckSecondChanceActivationConditions(IReadOnlySimulationState state, PlayerId playerId)
    {
        for (var i = 0; i < state.Units.Count; i++)
        {
            if (state.Units[i].OwnerId == playerId)
                return true;
        }

        return false;
    }
}
