using Quorvel.Data;

namespace Quorvel.Spells;

/// <summary>The spells that the player takes into battle, and the remaining amount of each.</summary>
public interface ISpellDataProvider
{
    int MaxSpellSlots { get; }

    bool IsSpellEquipped(SpellDefinition? spell);

    /// <summary>null for an empty slot.</summary>
    SpellDefinition? GetEquippedSpell(int slotIndex);

    long GetAvailableAmount(SpellDefinition definition);
}
