using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Spells;

/// <summary>Spells for previewing screens without a player.</summary>
static class SampleSpells
{
    internal static SpellDefinition UninvitedGuest { get; } = Make("spell_miniBoss", SpellRarity.Rare, []);

    internal static SpellDefinition StoneBroth { get; } = Make(
        "spell_petrify",
        SpellRarity.Common,
        new() { ["leaping_targets"] = 4, ["stun_duration"] = 5 },
        new(new("elixir"), 20),
        new(new("wood"), 10));

    static SpellDefinition Make(string id, SpellRarity rarity, Dictionary<string, Fix64> variables, params List<ResourceVO> costs)
    {
        var spell = new SpellDefinition(id);
        spell.Update(rarity, cooldown: 30, unlockWave: -1, isBossPhaseOnly: false, unlockTrophies: 0, initialStock: 1, variables, new(TimeSpan.FromMinutes(10), costs));
        return spell;
    }
}
