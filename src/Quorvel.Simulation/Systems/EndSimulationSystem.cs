using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Lets players surrender, and ends the battle when a player has lost all hearts or completed all waves.</summary>
sealed class EndSimulationSystem : System
{
    readonly IBattleService battleService;
    readonly Action<SimulationFrame, SurrenderAction> surrender;

    public EndSimulationSystem(BattleProviders providers, IBattleService battleService) : base(providers)
    {
        this.battleService = battleService;
        surrender = Surrender;
    }

    public override void Tick(SimulationFrame frame)
    {
        frame.ForEachAction(surrender);
        if (GetWinner(frame.State) is not { } winner)
            return;

        frame.State.IsSimulationRunning = false;
        battleService.SetBattleWinnerPlayerId(winner);
    }

    /// <summary>Takes all of the player's hearts. The damage takes effect in the next tick, which then ends the battle.</summary>
    static void Surrender(SimulationFrame frame, SurrenderAction action)
    {
        var player = frame.State.GetPlayerEntity(action.PlayerId)!;
        player.AddModifier(new DamageValueModifier(
            frame.Tick,
            EntityId.Invalid,
            ModifierTag.Damage,
            player.GetComponent<HealthComponent>()!.Value,
            isCritical: false,
            DamageType.Regular));
        frame.State.BattleStats.GetStatsForPlayer(action.PlayerId).LatestIntruder = null;
    }

    /// <summary>Null while the battle continues, or <see cref="PlayerId.Invalid"/> if it has ended without a winner.</summary>
    PlayerId? GetWinner(SimulationState state) => CheatStates.WinnerId ?? GetSurvivor(state) ?? GetFirstWithAllWaves(state);

    static PlayerId? GetSurvivor(SimulationState state)
    {
        var survivor = PlayerId.Invalid;
        var hasAnyoneLost = false;
        foreach (var player in state.Players)
        {
            if (player.GetComponent<HealthComponent>()!.Value > 0)
                survivor = player.OwnerId;
            else
                hasAnyoneLost = true;
        }

        return hasAnyoneLost ? survivor : null;
    }

    PlayerId? GetFirstWithAllWaves(SimulationState state)
    {
        if (!battleDataProvider.GetMatchContext().UseFiniteWaves)
            return null;

        foreach (var player in state.Players)
        {
            if (state.BattleStats.GetStatsForPlayer(player.OwnerId).CompletedWaves.Count >= battleDataProvider.GetWaveCount())
                return player.OwnerId;
        }

        return null;
    }
}
