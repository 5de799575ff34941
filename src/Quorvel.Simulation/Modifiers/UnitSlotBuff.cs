namespace Quorvel.Simulation;

/// <summary>A buff that lies on a slot of the board and works on the unit that stands there.</summary>
public sealed class UnitSlotBuff
{
    public ModifierTag ModifierTag { get; set; }
    public float Value { get; set; }

    /// <summary>What a player pays for it; 0 when it is free.</summary>
    public int ManaCost { get; set; }
}
