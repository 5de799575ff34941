using Quorvel.Simulation;
using static Quorvel.Content.Patterns;
using static Quorvel.Content.Vocabulary;

namespace Quorvel.Content;

/// <summary>What monsters do besides walking, and the effects that they share with others.</summary>
static class MonsterGraphs
{
    const int AbilityAnimation = 20;
    const string StartHealth = "start_health";

    public static Dictionary<string, Graph[]> Create() => new()
    {
        ["monster_regular"] = [Mortal()],
        ["monster_fast"] = [Mortal()],
        ["monster_maggotRegular"] = [Mortal()],
        ["monster_ratRegular"] = [Mortal()],
        ["monster_ratFast"] = [Mortal()],
        ["monster_magflyFast"] = [Mortal()],
        ["monster_spiderRegular"] = [Mortal(), Immune(ModifierTag.Slow)],
        ["monster_spiderFast"] = [Mortal(), Immune(ModifierTag.Slow)],
        ["monster_waspRegular"] = [Mortal(), Immune(ModifierTag.Stun)],
        ["monster_waspFast"] = [Mortal(), Immune(ModifierTag.Stun)],

        ["monster_miniBossRegular"] = [Mortal(), Immune(ModifierTag.Slow)],
        ["monster_miniBossSpell"] = [Mortal()],
        ["monster_miniBossFly"] = [Mortal(), Hurry("monster_miniBossFly", lost => Choose(AtLeast(lost, 0.5f), 1f, 0f))],
        ["monster_miniBossRat"] =
        [
            Mortal(atDeath: death => death.Then(Hatch("monster_ratFast", Share(0.125f))).Then(Hatch("monster_ratFast", Share(0.125f)))),
            RememberHealth(),
        ],
        ["monster_miniBossWasp"] = [Mortal(), RememberHealth(), Again(5, () => Hatch("monster_waspFast", Share(0.09f)))],

        ["monster_bossMadLarva"] = [.. Boss(), Hurry("monster_bossMadLarva", lost => lost * 0.8f)],
        ["monster_bossChargedMoth"] = [.. Boss(), Again(7, Leap)],
        ["monster_bossGorgon"] = [.. Boss(), Again(9, () => Petrify(HighestRank, Drawn(1)))],
        ["monster_bossRadioactiveFirefly"] = [.. Boss(), Shell()],
        ["monster_bossTamer"] = [.. Boss(), Again(6, Sprint)],
        ["monster_bossTribunal"] = [.. Boss(), Again(6, () => Petrify(Drawn(1)), Leap, Sprint)],

        ["fx_petrify_short"] = [Effect("fx_petrify_short", ModifierTag.Petrify, null, 3f, "vfx_petrified")],
        ["fx_petrify_long"] =
            [Effect("fx_petrify_long", ModifierTag.Petrify, null, SpellValue("spell_petrify", "stun_duration"), "vfx_petrified")],
        ["fx_bell_stun"] = [Effect("fx_bell_stun", ModifierTag.Stun, null, 1.5f, "vfx_bell", force: true)],
        ["fx_bell_cheer"] = [Effect("fx_bell_cheer", ModifierTag.AttackSpeed, 0.5f, 6f)],
        ["fx_sprint"] = [Effect("fx_sprint", ModifierTag.MovementSpeedBuff, 1f, 1.5f, "vfx_sprint")],
        ["fx_burn"] = [Burn()],
        ["fx_all_in"] = [AllIn()],
        ["fx_all_in_rest"] =
            [Effect("fx_all_in_rest", ModifierTag.Petrify, null, SpellValue("spell_allIn", "stun_duration"), "vfx_petrified")],
    };

    static Graph[] Boss() => [Mortal(isBoss: true), Immune(ModifierTag.Stun), HurryWhenAlone()];

    /// <summary>In a duel, a player whose boss is dead has nothing left to shoot at. The other player's boss therefore speeds up.</summary>
    static Graph HurryWhenAlone()
    {
        var graph = new Graph(isPassive: true);
        var wait = Wait(0.5f);
        var hasCompany = If(IsRivalBossAlive);
        graph.Start.Then(If(IsPvE)).Else(wait).Then(hasCompany);
        hasCompany.Then(wait);
        hasCompany.Else(Modify(ModifierTag.MovementSpeedBuff, 2f, group: "boss_alone", effect: "vfx_sprint"));
        return graph;
    }

    static Graph Immune(ModifierTag tag)
    {
        var graph = new Graph(isPassive: true);
        graph.Start.Then(MakeImmune(tag));
        return graph;
    }

    /// <summary>The health of helpers is a share of the monster's initial health, as PvE has no health defined per wave.</summary>
    static Value Share(float share) => Read(StartHealth, VariableSource.Entity) * share;

    static Graph RememberHealth()
    {
        var graph = new Graph(isPassive: true);
        graph.Start.Then(Store(StartHealth, OwnHealth, VariableSource.Entity));
        return graph;
    }

    /// <summary>Repeats the given actions in turn, at equal intervals.</summary>
    static Graph Again(float seconds, params Func<Step>[] deeds)
    {
        var graph = new Graph();
        var first = Wait(seconds);
        var last = graph.Start.Then(first);
        for (var i = 0; i < deeds.Length; i++)
        {
            if (i > 0)
                last = last.Then(Wait(seconds));
            last = last.Then(Animate(AbilityAnimation, EntityType.Monster)).Then(deeds[i]());
        }

        last.Then(first);
        return graph;
    }

    static Step Leap() => MoveTo(OwnPosition + 0.08f);

    static Step Sprint() => RunForNobody("fx_sprint", Self);

    static Step Petrify(params Value[] filters) => RunForNobody("fx_petrify_short", OwnUnits(filters));

    /// <summary>Speeds up with each wound.</summary>
    /// <param name="getSpeed">Returns the speed bonus for the share of health that the monster has lost.</param>
    static Graph Hurry(string id, Func<Value, Value> getSpeed)
    {
        const string Lost = "lost";

        // Passive, as wounds count even while the monster is stunned.
        var graph = new Graph(isPassive: true);
        var wound = graph.Start.Then(WhenDamaged);
        wound.Then(Store(Lost, Read(Lost) + wound[PortId.DamageTakenPercentage]))
            .Then(Modify(ModifierTag.MovementSpeedBuff, getSpeed(Read(Lost)), group: id));
        return graph;
    }

    /// <summary>Halves all damage during the first half of the path. The shell is only ever removed, so health never increases.</summary>
    static Graph Shell()
    {
        const string Group = "shell";

        var graph = new Graph(isPassive: true);
        var wait = WaitTicks(5);
        var isHalfWay = If(AtLeast(OwnPosition, 0.5f));
        graph.Start.Then(Modify(ModifierTag.Vulnerable, -0.5f, group: Group)).Then(wait).Then(isHalfWay);
        isHalfWay.Then(Unmodify(ModifierTag.Vulnerable, Group)).Then(Show("vfx_shell_burst", Self));
        isHalfWay.Else(wait);
        return graph;
    }

    /// <summary>Burns away a share of the health in five seconds. The graph stays, as its presence marks the monster as burnt.</summary>
    static Graph Burn()
    {
        const float Times = 5;
        const string Damage = "damage", Done = "done";

        var graph = new Graph(isPassive: true);
        var done = Read(Done);
        var wait = Wait(1f);
        graph.Start.Then(Store(Damage, OwnHealth * Read("deep_burns", VariableSource.Player) * (1f / Times))).Then(wait)
            .Then(Vocabulary.Damage(Read(Damage), Self, DamageType.Poison))
            .Then(Show("vfx_burn", Self))
            .Then(Store(Done, done + 1f))
            .Then(If(AtLeast(done, Times)))
            .Else(wait);
        return graph;
    }

    static Graph AllIn()
    {
        var graph = new Graph(isPassive: true);
        graph.Start.Then(Damage(OwnHealth * SpellValue("spell_allIn", "damage_buff"), Self)).Then(End);
        return graph;
    }
}
