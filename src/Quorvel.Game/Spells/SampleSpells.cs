using Quorvel.Data;

namespace Quorvel.Spells;

/// <summary>Spells for screens that are shown without a player.</summary>
static class SampleSpells
{
    internal static SpellDefinition UninvitedGuest { get; } = Make("spell_miniBoss", SpellRarity.Rare);

    static SpellDefinition Make(string id, SpellRarity rarity)
    {
        var spell = new SpellDefinition(id);
        spell.Update(rarity, cooldown: 30, unlockWave: -1, isBossPhaseOnly: false, unlockTrophies: 0, initialStock: 1, [], new(TimeSpan.FromHours(1), []));
        return spell;
    }
}
