namespace Quorvel.Data;

/// <summary>The few power-ups that work by rules of their own; all others are graphs.</summary>
public static class PowerUpIds
{
    /// <summary>Makes new units cheaper.</summary>
    public const string BestDeal = "powerUp_bestDeal";

    /// <summary>A shield against bosses.</summary>
    public const string Endurance = "powerUp_endurance";

    /// <summary>A shield against all other pests.</summary>
    public const string Fortification = "powerUp_fortification";

    /// <summary>Lets pests pay more.</summary>
    public const string ManaRush = "powerUp_manaRush";

    /// <summary>Fills the hero's morale faster.</summary>
    public const string SpiritSurge = "powerUp_spiritSurge";
}
