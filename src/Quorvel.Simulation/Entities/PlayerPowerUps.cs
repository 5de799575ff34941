namespace Quorvel.Simulation;

public enum PlayerPowerUpType
{
    PowerUp = 0,

    /// <summary>Raises the mana power-up level of a unit kind.</summary>
    ManaPowerUp = 1,
}

/// <summary>A power-up as it is offered and chosen. Compared by value: replaying a tick creates its offer again, and the player's choice must still match.</summary>
/// <param name="PowerUpId">The id of the power-up, or of the unit for a mana power-up.</param>
public sealed record PlayerPowerUpInfo(string PowerUpId, PlayerPowerUpType PowerUpType);

/// <summary>The power-ups currently offered to a player, and the index of the one taken if the player does not choose.</summary>
public readonly record struct PlayerPowerUpData(IReadOnlyList<PlayerPowerUpInfo>? RandomPowerUpsForWave, int RandomSelectedPowerUpIndex)
{
    public bool IsValid => RandomPowerUpsForWave is { Count: > 0 };
}
