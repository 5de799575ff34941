using Quorvel.Simulation;
using static Quorvel.Content.Patterns;
using static Quorvel.Content.Vocabulary;

namespace Quorvel.Content;

/// <summary>What power-ups do for the player who has them. Market Day and Second Wind are missing, as the game reads their numbers itself.</summary>
static class PowerUpGraphs
{
    public static Dictionary<string, Graph[]> Create() => new()
    {
        ["powerUp_300"] = [AtEachLevel("powerUp_300", Modify(ModifierTag.Mana, PowerUpValue("powerUp_300", "mana_gain")))],
        ["powerUp_manaRush"] = [Tell("powerUp_manaRush", "mana_gain_buff", "mana_rush")],
        ["powerUp_everlastingPain"] = [Tell("powerUp_everlastingPain", "venom_damage_buff", "everlasting_pain")],
        ["powerUp_multiDamage"] = [Tell("powerUp_multiDamage", "area_damage_buff", "multi_damage")],
        ["powerUp_deepBurns"] = [Tell("powerUp_deepBurns", "burn_share", "deep_burns"), BurnEverybody()],

        ["powerUp_bullseye"] = [StandingOrder("powerUp_bullseye", "critical_damage_bonus", ModifierTag.CriticalHitChance, OwnUnits)],
        ["powerUp_notSoFast"] = [StandingOrder("powerUp_notSoFast", "slow", ModifierTag.Slow, OwnMonsters)],

        // Keeps the old value on weakened monsters, as removing it would heal them.
        ["powerUp_curse"] =
            [StandingOrder("powerUp_curse", "vulnerability", ModifierTag.Vulnerable, OwnMonsters, "vfx_omen", keepsOldValue: true)],
        ["powerUp_berserk"] = [Berserk()],

        ["powerUp_fortification"] = [Shield("powerUp_fortification", ModifierTag.MonsterShield, isForBosses: false)],
        ["powerUp_endurance"] = [Shield("powerUp_endurance", ModifierTag.BossShield, isForBosses: true)],

        ["powerUp_upgradesStorm"] = [GrowthSpurt()],
        ["powerUp_shuffle"] = [NewSeating()],
        ["powerUp_monsterMash"] = [Guests()],
        ["frenzy_mode_loser"] = [FrenzyLoser()],
    };

    /// <summary>Provides the power-up's number to graphs that run elsewhere.</summary>
    static Graph Tell(string id, string stat, string variable) =>
        AtEachLevel(id, Store(variable, PowerUpValue(id, stat), VariableSource.Player));

    static Graph BurnEverybody()
    {
        var graph = new Graph();
        var light = RunForNobody("fx_burn", OwnMonsters(WithoutBehavior("fx_burn")));
        graph.Start.Then(light).Then(WaitTicks(10)).Then(light);
        return graph;
    }

    static Graph Berserk()
    {
        const string Id = "powerUp_berserk";

        var graph = new Graph();
        var isBossThere = If(IsBossPhase);
        var wait = WaitTicks(10);
        graph.Start.Then(isBossThere);
        var calm = OwnUnits(Without(ModifierTag.AttackSpeed, Id));
        isBossThere.Then(Modify(ModifierTag.AttackSpeed, PowerUpValue(Id, "attack_speed_buff"), calm, Id, "vfx_rage")).Then(wait);
        isBossThere.Else(Unmodify(ModifierTag.AttackSpeed, Id, OwnUnits())).Then(wait);
        wait.Then(isBossThere);
        return graph;
    }

    /// <summary>
    /// Extra hearts that are lost first: either while there is a boss, or from the start of the wave until the boss appears. Each message toggles the
    /// shield in the views, so it is only sent when the state changes.
    /// </summary>
    static Graph Shield(string id, ModifierTag tag, bool isForBosses)
    {
        const string IsUp = "up";

        var graph = new Graph();
        var isUp = Read(IsUp, type: Simulation.ValueType.Boolean);

        var raise = Modify(tag, PowerUpValue(id, "extra_hearts"), group: id);
        raise.Then(If(isUp)).Else(TellViews()).Then(Store(IsUp, true, type: Simulation.ValueType.Boolean));
        var drop = If(isUp);
        drop.Then(Unmodify(tag, id)).Then(TellViews()).Then(Store(IsUp, false, type: Simulation.ValueType.Boolean));

        var isBossThere = If(IsBossPhase);
        isBossThere.Then(isForBosses ? raise : drop);
        isBossThere.Else(isForBosses ? drop : raise);
        graph.Start.Then(isBossThere);

        // The end of a boss doesn't restore the other shield; the next wave does. As both may happen in the same tick, the wave comes second.
        graph.Start.Then(WhenBossPhaseChanges).Then(isForBosses ? isBossThere : drop);
        graph.Start.Then(WhenNextWaveStarts).Then(isBossThere);
        graph.Start.Then(WhenLevelChanges(id)).Then(isBossThere);
        return graph;

        Step TellViews() => new Step(new OnPowerUpShieldChangedDefinition())
            .With(PortId.EntityId, OwnPlayerId).With(PortId.SourceDefinitionId, id);
    }

    static Graph GrowthSpurt()
    {
        var graph = new Graph();
        graph.Start.Then(RaiseRank(OwnUnits(LowestRank, Drawn(PowerUpValue("powerUp_upgradesStorm", "leaping_targets"))))).Then(End);
        return graph;
    }

    static Graph NewSeating()
    {
        var graph = new Graph();
        graph.Start.Then(Shuffle(OwnUnits())).Then(RaiseRank(OwnUnits(Drawn(PowerUpValue("powerUp_shuffle", "leaping_targets"))))).Then(End);
        return graph;
    }

    static Graph Guests()
    {
        const string Id = "powerUp_monsterMash";
        const int MostGuests = 3;

        var graph = new Graph();
        var wait = Wait(6f);
        graph.Start.Then(wait);
        graph.Start.Then(WhenNextWaveStarts).Then(wait);
        var last = wait;
        for (var guest = 1; guest <= MostGuests; guest++)
        {
            if (guest > 1)
                last = last.Then(If(AtLeast(PowerUpValue(Id, "leaping_targets"), (float)guest)));
            last = last.Then(Send("monster_miniBossRegular", Rival, WaveHealth));
        }

        return graph;
    }

    /// <summary>Sends Crate Crawlers until the boss appears, then makes the boss faster. The monsters give no mana, as losing must not pay off.</summary>
    static Graph FrenzyLoser()
    {
        var graph = new Graph();
        var send = Send("monster_miniBossRegular", null, Clamp(WaveHealth * 0.5f, 50, 1_000_000, Simulation.ValueType.Integer))
            .With(PortId.ManaOnDeath, false);
        graph.Start.Then(send).Then(Wait(FrenzyValue("MiniBossSpawnInterval"))).Then(send);
        graph.Start.Then(WhenBossPhaseChanges)
            .Then(Modify(ModifierTag.MovementSpeedBuff, FrenzyValue("bossSpeedBonus"), OwnMonsters(Bosses), "frenzy_mode_loser"))
            .Then(End);
        return graph;
    }
}
