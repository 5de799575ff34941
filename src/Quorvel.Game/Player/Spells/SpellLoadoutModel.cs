using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Spells;

/// <summary>The spells that go into battle. How many there are of each is kept in the inventory.</summary>
public sealed class SpellLoadoutModel
{
    public const int MaxEquippedSpells = 3;

    /// <summary>null for an empty slot.</summary>
    public SpellDefinition?[] EquippedSpells { get; } = new SpellDefinition?[MaxEquippedSpells];

    /// <summary>False, and an error in the log, for a slot that there is not.</summary>
    internal static bool IsSlot(int slotIndex)
    {
        if (slotIndex is >= 0 and < MaxEquippedSpells)
            return true;

        CoreLogger.Error(LoggerGame.Game_Error, string.Create(CultureInfo.InvariantCulture, $"Invalid spell slot index {slotIndex}"));
        return false;
    }
}
