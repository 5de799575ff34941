using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Adds the players and their heroes to the battle before it begins.</summary>
sealed class InitialSetupSystem(BattleProviders providers) : System(providers)
{
    public override void Initialize(SimulationFrame frame)
    {
        var state = frame.State;
        var context = battleDataProvider.GetMatchContext();
        foreach (var player in context.Players)
        {
            state.BattleStats.AddPlayerStat(balancingDataProvider, player);
            state.AddEntity(EntityFactory.CreatePlayerEntity(
                battleDataProvider, state.CreateEntityId(player.Id), frame.Tick, player.Deck, player.InitialSpellData));
            state.AddEntity(EntityFactory.CreateHeroEntity(state.CreateEntityId(player.Id), frame.Tick, player.Hero));
            state.IsObjectiveActive = context.ActivateObjectives;
            PrepareSystemStates(state, player.Id);
        }
    }

    /// <summary>Creates the system states in advance. If they were created on first access, a view's query could change the battle's state.</summary>
    static void PrepareSystemStates(SimulationState state, PlayerId playerId)
    {
        state.GetSystemState<WaveSystemState>().GetPlayerSystemState(playerId);
        state.GetSystemState<FrenzyModeSystemState>().GetPlayerSystemState(playerId);
        state.GetSystemState<SpawnUnitActionSystemState>().GetPlayerSystemState(playerId);
        state.GetSystemState<UseSpellActionSystemState>().GetPlayerSystemState(playerId);
        state.GetSystemState<BattleObjectiveSystemState>().GetPlayerSystemState(playerId);
        state.GetSystemState<ExperienceSystemState>().GetPlayerSystemState(playerId);
        state.GetSystemState<PowerUpExperienceSystemState>().GetPlayerSystemState(playerId);
    }
}
