using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>A race within a wave: the first player to kill enough monsters wins, and the others are penalised.</summary>
sealed class FrenzyModeSubSystem(IBattleSimulationDataProvider battleDataProvider)
{
    const string FrenzyModeLoserBehaviorId = "frenzy_mode_loser";

    /// <summary>Switching it on starts a new race. Switching it off keeps the result for views.</summary>
    public void ToggleFrenzyMode(SimulationFrame frame, uint currentWave, bool isActive)
    {
        frame.State.AddSimulationMessage(new SimulationMessages.FrenzyModeToggledMessage(isActive));
        if (!isActive)
            return;

        var frenzyState = frame.State.GetSystemState<FrenzyModeSystemState>();
        frenzyState.RequiredKills = battleDataProvider.GetFrenzyModeRequiredKills(currentWave);
        frenzyState.FrenzyModeWinner = PlayerId.Invalid;
        foreach (var player in battleDataProvider.GetMatchContext().Players)
            frenzyState.GetPlayerSystemState(player.Id).KillCount = 0;
    }

    public void Tick(SimulationFrame frame)
    {
        var state = frame.State;
        var frenzyState = state.GetSystemState<FrenzyModeSystemState>();
        if (frenzyState.FrenzyModeWinner != PlayerId.Invalid)
            return;

        foreach (var monster in state.Monsters)
        {
            // Dead monsters are removed in the next tick, so each is counted once.
            if (monster.Health.Value > 0)
                continue;

            var killCount = ++frenzyState.GetPlayerSystemState(monster.OwnerId).KillCount;
            state.AddSimulationMessage(new SimulationMessages.FrenzyModeKillMessage(monster.OwnerId, killCount));
            if (killCount != frenzyState.RequiredKills)
                continue;

            frenzyState.FrenzyModeWinner = monster.OwnerId;
            state.BattleStats.GetStatsForPlayer(monster.OwnerId).AddFrenzyModeWin();
            PunishLosers(state, monster.OwnerId);
            return;
        }
    }

    void PunishLosers(SimulationState state, PlayerId winnerId)
    {
        foreach (var player in state.Players)
        {
            if (player.OwnerId != winnerId)
                player.AddBehaviors(FrenzyModeLoserBehaviorId, battleDataProvider.GetBehaviors(FrenzyModeLoserBehaviorId));
        }
    }
}
