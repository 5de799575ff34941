using Quorvel.Data;
using Quorvel.Spells;

namespace Quorvel.Debug;

[DebugCategory(CheatsCategory)]
public sealed class DebugSpellCheatOptions : DebugCustomOptions<DebugSpellCheatOptions>
{
    const string CheatsCategory = "Spell Cheats";

    static readonly (string Id, string Name)[] spells =
    [
        ("spell_cloning", "Clone"), ("spell_miniBoss", "Mini Boss"), ("spell_petrify", "Petrify"), ("spell_secondChance", "SecondChance"), ("spell_allIn", "AllIn"),
    ];

    protected internal override IEnumerable<DebugEntry> Series =>
        from spell in spells.Index()
        from amount in (int[])[1, 10]
        select new DebugCustomEntryDefinition($"Give {spell.Item.Name}{(amount > 1 ? $" x{amount}" : "")}", CheatsCategory, spell.Index + 2, () => AddSpell(spell.Item.Id, amount));

    [DebugEntry("Give All Spells x99", 0)]
    public void GiveAllSpellsCheat() => CheatAllSpells(99, isSet: false);

    [DebugEntry("Remove All Spells", 1)]
    public void RemoveAllSpellsCheat() => CheatAllSpells(0, isSet: true);

    static void CheatAllSpells(long amount, bool isSet)
    {
        foreach (var spell in Get<IGameDefinitionDataProvider>().GetAll<SpellDefinition>().ToList())
            Get<ISpellService>().ChangeAmount(spell, isSet ? amount - Get<ISpellDataProvider>().GetAvailableAmount(spell) : amount);
        TellServer("inventory-spells", ("spell_id", "all"), ("mode", isSet ? "set" : "add"), ("amount", amount));
    }

    static void AddSpell(string id, long amount)
    {
        Get<ISpellService>().ChangeAmount(Get<IGameDefinitionDataProvider>().Get<SpellDefinition>(id), amount);
        TellServer("inventory-spells", ("spell_id", id), ("mode", "add"), ("amount", amount));
    }
}
