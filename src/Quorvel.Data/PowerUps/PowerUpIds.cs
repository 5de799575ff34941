namespace Quorvel.Data;

/// <summary>The few power-ups with special rules in the code; all others are behaviour graphs.</summary>
public static class PowerUpIds
{
    /// <summary>Makes new units cheaper.</summary>
    public const string BestDeal = "powerUp_bestDeal";

    /// <summary>A shield against bosses.</summary>
    public const string Endurance = "powerUp_endurance";

    /// <summary>A shield against all other monsters.</summary>
    public const string Fortification = "powerUp_fortification";

    /// <summary>Makes monsters pay more.</summary>
    public const string ManaRush = "powerUp_manaRush";

    /// <summary>Fills the hero's morale faster.</summary>
    public const string SpiritSurge = "powerUp_spiritSurge";
}
