using Quorvel.Data;

namespace Quorvel.Spells;

public sealed class SpellDataProvider(SpellLoadoutModel model, IInventoryDataProvider inventory) : ISpellDataProvider
{
    public int MaxSpellSlots => SpellLoadoutModel.MaxEquippedSpells;

    public bool IsSpellEquipped(SpellDefinition? spell) => Array.IndexOf(model.EquippedSpells, spell) >= 0;
    public SpellDefinition? GetEquippedSpell(int slotIndex) => SpellLoadoutModel.IsSlot(slotIndex) ? model.EquippedSpells[slotIndex] : null;
    public long GetAvailableAmount(SpellDefinition definition) => inventory.GetEntry(definition.DefinitionId).Amount;
}
