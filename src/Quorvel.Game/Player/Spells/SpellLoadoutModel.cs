using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Spells;

/// <summary>The spells that the player takes into battle. Their amounts are part of the inventory.</summary>
public sealed class SpellLoadoutModel
{
    public const int MaxEquippedSpells = 3;

    /// <summary>null for an empty slot.</summary>
    public SpellDefinition?[] EquippedSpells { get; } = new SpellDefinition?[MaxEquippedSpells];

    /// <summary>Returns false and logs an error if there is no such slot.</summary>
    internal static bool IsSlot(int slotIndex)
    {
        if (slotIndex is >= 0 and < MaxEquippedSpells)
            return true;

        CoreLogger.Error(LoggerGame.Game_Error, string.Create(CultureInfo.InvariantCulture, $"Invalid spell slot index {slotIndex}"));
        return false;
    }
}
