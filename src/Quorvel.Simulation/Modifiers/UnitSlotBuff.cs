namespace Quorvel.Simulation;

/// <summary>A buff of a board slot, which applies to the unit in that slot.</summary>
public sealed class UnitSlotBuff
{
    public ModifierTag ModifierTag { get; set; }
    public float Value { get; set; }

    /// <summary>The price for the player, 0 if the buff is free.</summary>
    public int ManaCost { get; set; }
}
