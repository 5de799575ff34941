namespace Quorvel.Simulation;

public enum PlayerPowerUpType
{
    PowerUp = 0,

    /// <summary>Raises the mana power-up level of a unit kind.</summary>
    ManaPowerUp = 1,
}

/// <summary>
/// One power-up as it is offered and chosen. Offers are compared as objects, so hand on the very object that was offered.
/// </summary>
public sealed class PlayerPowerUpInfo(string powerUpId, PlayerPowerUpType powerUpType)
{
    /// <summary>A power-up, or the unit kind of a mana power-up.</summary>
    public string PowerUpId { get; } = powerUpId;

    public PlayerPowerUpType PowerUpType { get; } = powerUpType;
}

/// <summary>What a player may choose from at present, and which of it chance picks for those who do not choose.</summary>
public readonly record struct PlayerPowerUpData(IReadOnlyList<PlayerPowerUpInfo>? RandomPowerUpsForWave, int RandomSelectedPowerUpIndex)
{
    public bool IsValid => RandomPowerUpsForWave is { Count: > 0 };
}
