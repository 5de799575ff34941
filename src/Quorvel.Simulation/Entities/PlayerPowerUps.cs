namespace Quorvel.Simulation;

public enum PlayerPowerUpType
{
    PowerUp = 0,

    /// <summary>Raises the mana power-up level of a unit kind.</summary>
    ManaPowerUp = 1,
}

/// <summary>
/// One power-up as it is offered and chosen. Equal ones are the same: when a tick is played again, its offers are made anew, and
/// the player's choice must still be one of them.
/// </summary>
/// <param name="PowerUpId">The power-up, or the unit kind of a mana power-up.</param>
public sealed record PlayerPowerUpInfo(string PowerUpId, PlayerPowerUpType PowerUpType);

/// <summary>What a player may choose from at present, and which of it chance picks for those who do not choose.</summary>
public readonly record struct PlayerPowerUpData(IReadOnlyList<PlayerPowerUpInfo>? RandomPowerUpsForWave, int RandomSelectedPowerUpIndex)
{
    public bool IsValid => RandomPowerUpsForWave is { Count: > 0 };
}
