using Quorvel.Data;
using Quorvel.Offline;

namespace Quorvel.Spells;

sealed class SpellsSaveSection(ISpellDataProvider spells, ISpellService spellService, IGameDefinitionDataProvider definitions)
    : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.Spells;

    public void Gather(OfflineSavegame savegame) => savegame.spells =
        [.. Enumerable.Range(0, spells.MaxSpellSlots).Select(slot => spells.GetEquippedSpell(slot)?.DefinitionId ?? "")];

    /// <summary>Removes gaps and duplicates: a spell in two slots would make every battle fail.</summary>
    public void Restore(OfflineSavegame savegame, SaveRestoration restoration)
    {
        if (savegame.spells is not { Count: > 0 } saved)
            return;
        var equipped = saved.Where(id => !string.IsNullOrEmpty(id)).Distinct()
            .Select(id => restoration.Find<SpellDefinition>(definitions, id)).OfType<SpellDefinition>();
        spellService.UpdateEquippedSpells([.. equipped]);
    }
}
