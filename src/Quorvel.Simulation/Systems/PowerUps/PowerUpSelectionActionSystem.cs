using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Executes a player's choice of a power-up, or chooses for a player who did not. Choices that are no longer on offer are dropped without logging.</summary>
sealed class PowerUpSelectionActionSystem : System
{
    readonly PlayerPowerUpUpdateSubSystem powerUpUpdateSubSystem;
    readonly Action<SimulationFrame, PowerUpSelectionAction> select;
    readonly Action<SimulationFrame, PowerUpForceSelectionAction> forceSelection;

    public PowerUpSelectionActionSystem(BattleProviders providers, PlayerPowerUpUpdateSubSystem powerUpUpdateSubSystem) : base(providers)
    {
        this.powerUpUpdateSubSystem = powerUpUpdateSubSystem;
        select = ExecuteAction;
        forceSelection = ExecuteAction;
    }

    public override void Tick(SimulationFrame frame)
    {
        frame.ForEachAction(select);
        frame.ForEachAction(forceSelection);
    }

    void ExecuteAction(SimulationFrame frame, PowerUpSelectionAction action)
    {
        var player = frame.State.GetPlayerEntity(action.PlayerId)!;
        if (powerUpUpdateSubSystem.CanSelect(player, action.PowerUpDefinitionInfo))
            AddPowerUp(frame, player, action.WaveId, action.PowerUpDefinitionInfo, hasSkippedSelection: false);
    }

    void ExecuteAction(SimulationFrame frame, PowerUpForceSelectionAction action)
    {
        var player = frame.State.GetPlayerEntity(action.PlayerId)!;
        if (player.PowerUpData is not { IsValid: true } offer)
            return;

        var drawn = offer.RandomPowerUpsForWave![offer.RandomSelectedPowerUpIndex];
        AddPowerUp(frame, player, action.WaveId, drawn, hasSkippedSelection: true);
    }

    void AddPowerUp(SimulationFrame frame, PlayerEntity player, uint waveId, PlayerPowerUpInfo powerUp, bool hasSkippedSelection)
    {
        // Keyed by tick in battles with experience, which may offer several power-ups in one wave.
        var usesExperience = battleDataProvider.UsesExperience();
        var key = usesExperience ? frame.Tick : waveId;
        if (player.SelectedPowerUpIds.ContainsKey(key))
        {
            // Logged instead of thrown, because an exception would also discard the other choices of this tick.
            CoreLogger.Error(
                LoggerSimulation.Simulation_System,
                string.Create(CultureInfo.InvariantCulture, $"Player {player.OwnerId} chose {powerUp.PowerUpId}, but has already chosen a power-up for {key}."));
            return;
        }

        player.AddSelectedPowerUp(key, powerUp);
        player.AddActivePowerUp(powerUp);
        frame.State.AddSimulationMessage(new SimulationMessages.PowerUpSelectedMessage(
            player.OwnerId, powerUp, hasSkippedSelection, player.PowerUpData.RandomPowerUpsForWave!));
        if (usesExperience)
            powerUpUpdateSubSystem.ApplyPowerUpFromExperience(frame, player.OwnerId, powerUp);
    }
}
