using Quorvel.Data;

namespace Quorvel.Spells;

public interface ISpellService
{
    /// <summary>Adds the amount to the player's stock; negative amounts reduce it.</summary>
    void ChangeAmount(SpellDefinition spellDefinition, long amount);

    /// <summary>Fills the first slots, and clears the others.</summary>
    void UpdateEquippedSpells(IReadOnlyList<SpellDefinition?>? spells);

    /// <summary>If the spell is already in another slot, the two slots swap their spells.</summary>
    void EquipSpell(int slotIndex, SpellDefinition? spell);
}

public sealed class SpellService(SpellLoadoutModel model, IInventoryService inventory) : ISpellService
{
    public void ChangeAmount(SpellDefinition spellDefinition, long amount) => inventory.ModifyEntry(spellDefinition, amount);

    public void UpdateEquippedSpells(IReadOnlyList<SpellDefinition?>? spells)
    {
        for (var i = 0; i < model.EquippedSpells.Length; i++)
            model.EquippedSpells[i] = i < spells?.Count ? spells[i] : null;
    }

    public void EquipSpell(int slotIndex, SpellDefinition? spell)
    {
        var slots = model.EquippedSpells;
        if (!SpellLoadoutModel.IsSlot(slotIndex) || slots[slotIndex] == spell)
            return;

        var other = spell is null ? -1 : Array.IndexOf(slots, spell);
        if (other >= 0)
            slots[other] = slots[slotIndex];
        slots[slotIndex] = spell;
    }
}
