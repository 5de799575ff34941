namespace Quorvel.Simulation;

/// <summary>Offers power-ups when a player reaches an experience level: one level at a time, each after the previous choice.</summary>
sealed class PowerUpExperienceSystem(BattleProviders providers, PlayerPowerUpUpdateSubSystem powerUpUpdateSubSystem) : System(providers)
{
    public override void Tick(SimulationFrame frame)
    {
        var state = frame.State;
        var powerUpState = state.GetSystemState<PowerUpExperienceSystemState>();
        foreach (var player in state.Players)
        {
            var playerState = powerUpState.GetPlayerSystemState(player.OwnerId);
            var lastLevel = playerState.LastExperienceLevel;
            if (state.GetPlayerExperience(player.OwnerId).CurrentLevel <= lastLevel || player.PowerUpData.IsValid)
                continue;

            playerState.LastExperienceLevel = lastLevel + 1;
            playerState.LastExperienceLevelUpTick = frame.Tick;
            powerUpUpdateSubSystem.UpdatePlayerPowerUps(frame);

            // The offer is empty if the player has every power-up at its maximum level.
            if (player.PowerUpData.IsValid)
                state.AddSimulationMessage(new SimulationMessages.PowerUpExperienceLevelUnlocked(player.OwnerId, lastLevel, lastLevel + 1));
        }
    }
}
