using Quorvel.Data;

namespace Quorvel.Spells;

public interface ISpellService
{
    /// <summary>Adds to the player's stock, or takes from it.</summary>
    void ChangeAmount(SpellDefinition spellDefinition, long amount);

    /// <summary>For the first slots; the others become empty.</summary>
    void UpdateEquippedSpells(IReadOnlyList<SpellDefinition?>? spells);

    /// <summary>A spell that is in another slot leaves that one to whatever was here.</summary>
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
