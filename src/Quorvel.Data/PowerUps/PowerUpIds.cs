namespace Quorvel.Data;

/// <summary>The few power-ups that work by rules of their own; all others are graphs.</summary>
public static class PowerUpIds
{
    /// <summary>Makes new units cheaper.</summary>
    public const string BestDeal = "powerUp_bestDeal";

    /// <summary>Fills the hero's morale faster.</summary>
    public const string SpiritSurge = "powerUp_spiritSurge";
}
