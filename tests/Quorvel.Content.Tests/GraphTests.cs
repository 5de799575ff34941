using Quorvel.Core;
using Quorvel.Simulation;

namespace Quorvel.Content.Tests;

/// <summary>Checks that everything that acts in a battle does what its description says, without warnings in the log.</summary>
public class GraphTests
{
    [Theory]
    [InlineData("unit_archer")]
    [InlineData("unit_sentry")]
    [InlineData("unit_poisoner", "monster_ratRegular shows vfx_venom")]
    [InlineData("unit_coldMage", "monster_ratRegular has Slow of unit_coldMage_chill")]
    [InlineData("unit_fireMage", "monster_ratRegular shows vfx_splash")]
    [InlineData("unit_hunter")]
    [InlineData("unit_bombardier", "monster_ratRegular shows vfx_splash")]
    [InlineData("unit_banner", "unit_archer has AttackDamageRelative of unit_banner_cheer")]
    [InlineData("unit_lightningMage", "monster_ratRegular shows vfx_unit_lightningMage_shock")]
    [InlineData("unit_alchemist", "unit_alchemist_puddle")]
    [InlineData("unit_priestess", "unit_priestess shows vfx_unit_priestess_mana_gain")]
    [InlineData("unit_catapult", "monster_ratRegular shows vfx_splash")]
    [InlineData("unit_frost", "monster_ratRegular has Stun of unit_frost_freeze")]
    [InlineData("unit_sharpShooter")]
    [InlineData("unit_chemist", "monster_ratRegular has Vulnerable of unit_chemist", "monster_bossTamer has Vulnerable of unit_chemist")]
    [InlineData("unit_crystalmancer", "unit_crystalmancer has AttackDamageRelative of unit_crystalmancer")]
    [InlineData("unit_engineer", "unit_archer has AttackSpeed of unit_engineer_windup")]
    [InlineData("unit_mushroomMage", "unit_mushroomMage has AttackDamageRelative of unit_mushroomMage")]
    [InlineData("unit_stickySituation", "unit_stickySituation_puddle", "monster_ratRegular has Slow of unit_stickySituation_stuck")]
    [InlineData("unit_vampire", "unit_vampire has AttackSpeed of unit_vampire_rage")]
    [InlineData("unit_portalMage", "monster_ratRegular is thrown back")]
    [InlineData("unit_trickster", "unit_trickster has CriticalHitFactor of unit_trickster", "unit_trickster has AttackDamageRelative of unit_trickster")]
    public void Unit_does_what_its_card_says(string unit, params string[] expected)
    {
        using var trial = new Trial(
            [unit, .. new[] { "unit_archer", "unit_sentry" }.Where(other => other != unit)],
            [new(40, Amount: 70, Boss: "monster_bossTamer")]);
        trial.PlayUntil(WavePhaseType.NormalMonster);
        foreach (var slot in new[] { 6, 7, 8 })
            trial.Place(unit, slot);
        trial.Place("unit_archer", 12);
        trial.Play(24);

        var units = trial.Units.ToList();
        var own = HeadlessBattle.Own;
        trial.Play(
            1, new MergeUnitsAction(own, trial.Battle.Tick, units[0].EntityId, units[0].Position, units[1].EntityId, units[1].Position));
        trial.Play(1, new SellUnitAction(own, units[2].EntityId, trial.Battle.Tick));
        trial.Place(unit, 0);
        trial.Battle.State.GetPlayerEntity(own)!.AddBehaviors("powerUp_shuffle", trial.Battle.Data.GetBehaviors("powerUp_shuffle"));
        trial.Play(1);
        trial.Place(unit, 1);
        trial.PlayUntil(WavePhaseType.BossMonster);
        trial.Play(12);

        Assert.Silent(trial.Complaints);
        Assert.Superset(expected.ToHashSet(), trial.Seen);
        Assert.Equal(
            unit is not ("unit_banner" or "unit_priestess" or "unit_engineer"),
            trial.Battle.State.BattleStats.GetStatsForPlayer(own).GetDamageForUnit(unit) > 0);
    }

    /// <summary>The first hit on the first monster, and on the one behind it, from the numbers of the card and the power-up.</summary>
    public static TheoryData<string, string, string?, Func<Func<string, float>, float, (float, float)>> Hits => new()
    {
        { "unit_archer", "monster_ratRegular", null, (card, _) => (card("damage"), 0) },
        { "unit_hunter", "monster_ratRegular", null, (card, _) => (card("damage"), 0) },
        { "unit_hunter", "monster_miniBossFly", null, (card, _) => (card("damage") * 2, 0) },
        { "unit_sharpShooter", "monster_ratRegular", null, (card, _) => (0, card("damage") * 2) },
        { "unit_fireMage", "monster_ratRegular", null, (card, _) => (card("damage"), card("area_damage")) },
        { "unit_fireMage", "monster_ratRegular", "powerUp_multiDamage", (card, more) => (card("damage"), card("area_damage") * (1 + more)) },
        { "unit_frost", "monster_ratRegular", "powerUp_notSoFast", (card, _) => (card("damage") + card("frostbite_damage"), card("damage") + card("frostbite_damage")) },
        { "unit_alchemist", "monster_ratRegular", null, (card, _) => (card("puddle_damage"), card("puddle_damage")) },
        { "unit_alchemist", "monster_ratRegular", "powerUp_everlastingPain", (card, more) => (card("puddle_damage") * (1 + more), card("puddle_damage") * (1 + more)) },
    };

    [Theory]
    [MemberData(nameof(Hits))]
    public void Hit_deals_the_damage_of_the_card_and_the_power_up(
        string unit, string monster, string? powerUp, Func<Func<string, float>, float, (float, float)> getHits)
    {
        using var trial = new Trial([unit], [new(30, monster, Amount: 2)], powerUp);
        trial.PlayUntil(WavePhaseType.NormalMonster);
        trial.Place(unit, 6);
        trial.Play(7);

        Assert.Silent(trial.Complaints);
        var (first, second) = getHits(stat => Trial.GetStat(unit, stat), Trial.GetPowerUpValue(powerUp));
        Assert.Equal((MathF.Round(first), MathF.Round(second)), (trial.GetFirstHit(0), trial.GetFirstHit(1)));
    }

    [Theory]
    [InlineData("unit_coldMage", ModifierTag.Slow)]
    [InlineData("unit_stickySituation", ModifierTag.Slow)]
    [InlineData("unit_banner", ModifierTag.AttackDamageRelative)]
    [InlineData("unit_engineer", ModifierTag.AttackSpeed)]
    public void Weaker_unit_does_not_reduce_the_effect_of_a_stronger_one_of_its_kind(string unit, ModifierTag tag)
    {
        var alone = Measure(withWeakOne: false);
        Assert.True(alone > 0);
        Assert.InRange(Measure(withWeakOne: true), alone * 0.98f, float.MaxValue);

        // The total effect on one archer, or on one monster, over 20 seconds.
        float Measure(bool withWeakOne)
        {
            using var trial = new Trial([unit, "unit_archer"], [new(60, Amount: 1)]);
            trial.PlayUntil(WavePhaseType.NormalMonster);
            trial.Place("unit_archer", 7);
            trial.Place(unit, 6, mergeRank: 5);
            if (withWeakOne)
                trial.Place(unit, 8);
            var sum = 0f;
            for (var tick = 0; tick < 600; tick++)
            {
                trial.Play(1f / Config.TickRateInHz);
                IEntity? target = tag == ModifierTag.Slow ? trial.Monsters.FirstOrDefault() : trial.Units.First();
                sum += (float)(target?.GetModifierValue(tag) ?? Fix64.Zero);
            }

            return sum;
        }
    }

    [Theory]
    [InlineData("monster_spiderRegular")]
    [InlineData("monster_waspFast")]
    [InlineData("monster_miniBossRegular")]
    [InlineData("monster_miniBossSpell")]
    [InlineData("monster_miniBossFly", "monster_miniBossFly has MovementSpeedBuff of monster_miniBossFly")]
    [InlineData("monster_miniBossRat", "monster_ratFast")]
    [InlineData("monster_miniBossWasp", "monster_waspFast")]
    public void Monster_uses_its_ability_and_sends_another_one_to_the_rival_when_killed(string monster, params string[] expected)
    {
        using var trial = new Trial(["unit_archer", "unit_coldMage", "unit_frost"], [new(60, monster, Amount: 40, Health: 150)]);
        trial.PlayUntil(WavePhaseType.NormalMonster);
        foreach (var slot in new[] { 6, 7, 8 })
            trial.Place("unit_archer", slot, mergeRank: 4);
        trial.Place("unit_coldMage", 2);
        trial.Place("unit_frost", 3, mergeRank: 7);
        trial.Play(45);

        Assert.Silent(trial.Complaints);
        Assert.Superset(expected.Append("monster_regular").ToHashSet(), trial.Seen);
        Assert.True(trial.Battle.State.BattleStats.GetStatsForPlayer(HeadlessBattle.Own).GetKilledMonsterAmount(monster) > 3);
        Assert.Equal(
            monster is "monster_spiderRegular" or "monster_miniBossRegular",
            !trial.Seen.Contains($"{monster} has Slow of unit_coldMage_chill"));
        Assert.Equal(monster is "monster_waspFast", !trial.Seen.Contains($"{monster} has Stun of unit_frost_freeze"));
    }

    [Theory]
    [InlineData("monster_bossMadLarva", "monster_bossMadLarva has MovementSpeedBuff of monster_bossMadLarva")]
    [InlineData("monster_bossChargedMoth", "monster_bossChargedMoth leaps")]
    [InlineData("monster_bossGorgon", "unit_sentry has Petrify of fx_petrify_short")]
    [InlineData("monster_bossRadioactiveFirefly", "monster_bossRadioactiveFirefly has Vulnerable of shell", "monster_bossRadioactiveFirefly shows vfx_shell_burst")]
    [InlineData("monster_bossTamer", "monster_bossTamer has MovementSpeedBuff of fx_sprint")]
    [InlineData("monster_bossTribunal", "monster_bossTribunal leaps", "monster_bossTribunal has MovementSpeedBuff of fx_sprint", "unit_archer has Petrify of fx_petrify_short")]
    public void Boss_uses_its_abilities(string boss, params string[] expected)
    {
        using var trial = new Trial(["unit_archer", "unit_sentry"], [new(2, Amount: 1, Boss: boss)]);
        trial.PlayUntil(WavePhaseType.BossMonster);
        trial.Place("unit_archer", 7);
        trial.Place("unit_sentry", 8, mergeRank: 2);
        trial.Play(40);

        Assert.Silent(trial.Complaints);
        Assert.Superset(expected.ToHashSet(), trial.Seen);
    }

    [Fact]
    public void Boss_speeds_up_when_the_rivals_boss_is_gone_but_not_without_a_rival()
    {
        const string Hurry = "monster_bossGorgon has MovementSpeedBuff of boss_alone";
        TrialWave[] waves = [new(2, null, Boss: "monster_bossGorgon")];
        using (var duel = new Trial(["unit_archer"], waves))
        {
            duel.PlayUntil(WavePhaseType.BossMonster);
            duel.Play(3);
            Assert.DoesNotContain(Hurry, duel.Seen);
            var other = duel.Battle.State.Monsters.Single(monster => monster.OwnerId != HeadlessBattle.Own);
            duel.Battle.State.RemoveEntity(other.EntityId, EntityType.Monster);
            duel.Play(1);
            Assert.Contains(Hurry, duel.Seen);
        }

        using var expedition = new Trial(["unit_archer"], waves, hasRival: false);
        expedition.PlayUntil(WavePhaseType.BossMonster);
        expedition.Play(3);
        Assert.DoesNotContain(Hurry, expedition.Seen);
    }

    [Fact]
    public void Damage_taken_while_stunned_speeds_up_a_monster()
    {
        using var trial = new Trial(["unit_archer"], [new(60, "monster_miniBossFly", Amount: 1)]);
        trial.PlayUntil(WavePhaseType.NormalMonster);
        trial.Play(1);

        var fly = trial.Monsters.Single();
        fly.AddModifier(new Modifier(0, EntityId.Invalid, ModifierTag.Stun, null, null, false));
        fly.AddModifier(new DamageValueModifier(0, EntityId.Invalid, ModifierTag.Damage, fly.BaseHealth * (Fix64)0.6f, false, DamageType.Regular));
        trial.Play(1);
        fly.RemoveModifier(ModifierTag.Stun);
        trial.Play(1);

        Assert.Equal(1, fly.GetModifierValue(ModifierTag.MovementSpeedBuff));
    }

    [Fact]
    public void Petrified_trickster_reacts_to_the_start_and_end_of_the_boss_phase()
    {
        using var trial = new Trial(["unit_trickster"], [new(2, null, Boss: "monster_bossTamer", BossHealth: 1), new(9, null)]);
        trial.PlayUntil(WavePhaseType.BossMonsterIntroduction);
        trial.Place("unit_trickster", 0);
        trial.Play(1);

        var trickster = trial.Units.Single();
        trickster.AddModifier(new Modifier(0, EntityId.Invalid, ModifierTag.Petrify, null, null, false));
        trial.PlayUntil(WavePhaseType.BossMonster);
        trial.Play(0.1f);
        Assert.True(trickster.HasModifier(ModifierTag.AttackDamageRelative));

        trial.Battle.State.RemoveAllEntities(EntityType.Monster);
        trial.Play(0.1f);
        Assert.False(trickster.HasModifier(ModifierTag.AttackDamageRelative));
    }

    [Theory]
    [InlineData("powerUp_300", "Player gets 150 mana", "Player gets 250 mana", "Player gets 350 mana")]
    [InlineData("powerUp_bullseye", "unit_archer has CriticalHitChance of powerUp_bullseye")]
    [InlineData("powerUp_manaRush")]
    [InlineData("powerUp_fortification", "Player has MonsterShield of powerUp_fortification", "turns the shield")]
    [InlineData("powerUp_notSoFast", "monster_ratRegular has Slow of powerUp_notSoFast")]
    [InlineData("powerUp_berserk", "unit_archer has AttackSpeed of powerUp_berserk")]
    [InlineData("powerUp_bestDeal", "Player has DeploymentDiscount of powerUp_bestDeal")]
    [InlineData("powerUp_spiritSurge")]
    [InlineData("powerUp_curse", "monster_ratRegular has Vulnerable of powerUp_curse")]
    [InlineData("powerUp_upgradesStorm", "unit_archer of rank 5")]
    [InlineData("powerUp_endurance", "Player has BossShield of powerUp_endurance", "turns the shield")]
    [InlineData("powerUp_deepBurns", "monster_ratRegular shows vfx_burn")]
    [InlineData("powerUp_shuffle", "unit_archer of rank 5")]
    [InlineData("powerUp_monsterMash", "monster_miniBossRegular")]
    public void Power_up_does_what_it_says(string powerUp, params string[] expected)
    {
        var wave = new TrialWave(12, Amount: 12, Boss: "monster_bossTamer", BossHealth: 100);
        using var trial = new Trial(["unit_archer"], [wave, wave, wave, wave], powerUp);
        trial.PlayUntil(WavePhaseType.NormalMonster);
        trial.Place("unit_archer", 7, mergeRank: 4);
        for (var i = 0; i < 4; i++)
        {
            trial.PlayUntil(WavePhaseType.BossMonster);
            trial.PlayUntil(WavePhaseType.NormalMonster);
        }

        trial.Play(8);
        Assert.Silent(trial.Complaints);
        Assert.Superset(expected.ToHashSet(), trial.Seen);
    }

    /// <summary>The game shows the mana of sales, objectives and other gains without it.</summary>
    [Fact]
    public void Mana_rush_only_raises_the_mana_of_pests()
    {
        using var trial = new Trial(["unit_archer"], [new(30, Amount: 1, Health: 1)], hasRival: false);
        trial.PlayUntil(WavePhaseType.NormalMonster);
        trial.Place("unit_archer", 7);
        var player = trial.Battle.State.GetPlayerEntity(HeadlessBattle.Own)!;
        player.AddBehaviors("powerUp_manaRush", trial.Battle.Data.GetBehaviors("powerUp_manaRush"));
        var mana = player.GetMana();
        trial.Play(8);
        Assert.Equal(mana + 24, player.GetMana());

        trial.Play(0.1f, new SellUnitAction(HeadlessBattle.Own, trial.Units.Single().EntityId, trial.Battle.Tick));
        Assert.Equal(mana + 24 + 5, player.GetMana());
    }

    /// <summary>Without a rival, the next wave may start in the same tick in which the boss phase ends.</summary>
    [Fact]
    public void Bolted_doors_also_protect_the_wave_after_a_boss()
    {
        using var trial = new Trial(["unit_archer"], [new(2, null, Boss: "monster_bossTamer"), new(9, null)], hasRival: false);
        var player = trial.Battle.State.GetPlayerEntity(HeadlessBattle.Own)!;
        player.AddBehaviors("powerUp_fortification", trial.Battle.Data.GetBehaviors("powerUp_fortification"));
        trial.PlayUntil(WavePhaseType.BossMonster);
        trial.Play(0.1f);
        Assert.Equal(0, player.GetShield());

        trial.Battle.State.RemoveAllEntities(EntityType.Monster);
        trial.Play(0.1f);
        Assert.Equal(1, player.GetShield());
    }

    [Theory]
    [InlineData("spell_petrify", "casts spell_petrify", "unit_archer has Petrify of fx_petrify_long")]
    [InlineData("spell_miniBoss", "casts spell_miniBoss", "monster_miniBossSpell")]
    [InlineData("spell_cloning", "casts spell_cloning")]
    [InlineData("spell_secondChance", "casts spell_secondChance")]
    [InlineData("spell_allIn", "casts spell_allIn", "unit_archer has Petrify of fx_all_in_rest")]
    public void Spell_does_what_it_says(string spell, params string[] expected)
    {
        // By the last wave, every spell can be cast.
        using var trial = new Trial(
            ["unit_archer"], [.. Enumerable.Repeat(new TrialWave(1, null), 4), new(3, null, Boss: "monster_bossTamer")], spell: spell);
        trial.PlayUntil(WavePhaseType.BossMonster);
        trial.Place("unit_archer", 7, mergeRank: 2);
        foreach (var player in trial.Battle.State.Players)
            player.SpawnedUnitsCount = 1;
        trial.Play(6, [.. trial.Battle.Context.Players.Select(player => new UseSpellAction(player.Id, trial.Battle.Tick, spell))]);

        Assert.Silent(trial.Complaints);
        Assert.Superset(expected.ToHashSet(), trial.Seen);
        Assert.Equal(spell == "spell_cloning" ? 2 : 1, trial.Units.Count());
        Assert.Equal(spell == "spell_secondChance" ? 3 : 2, trial.Units.First().MergeRank);
        if (spell == "spell_allIn")
            Assert.Equal(1 - Trial.GetSpellValue(spell, "damage_buff"), (float)trial.Monsters.Single().Health.Value / 1_000_000, tolerance: 0.01f);
    }

    [Fact]
    public void Bell_speeds_up_the_units_attacks()
    {
        using var trial = new Trial(["unit_archer"], [new(60, "monster_waspFast")]);
        trial.PlayUntil(WavePhaseType.NormalMonster);
        trial.Place("unit_archer", 7);
        trial.Play(40);
        trial.Seen.Clear();
        trial.Play(2, new UseHeroAbilityAction(HeadlessBattle.Own, trial.Battle.Tick));

        Assert.Silent(trial.Complaints);
        Assert.Superset(new HashSet<string> { "shows vfx_bell_ring", "unit_archer has AttackSpeed of fx_bell_cheer" }, trial.Seen);
    }

    [Fact]
    public void Losing_a_frenzy_sends_crawlers_and_speeds_up_the_boss()
    {
        using var trial = new Trial(["unit_archer"], [new(30, Health: 60, Boss: "monster_bossGorgon", FrenzyKills: 3)]);
        trial.PlayUntil(WavePhaseType.NormalMonster);
        trial.Place("unit_archer", 7, mergeRank: 3);
        foreach (var unit in trial.Units.ToList())
            trial.Battle.State.RemoveEntity(unit.EntityId, EntityType.Unit);
        trial.PlayUntil(WavePhaseType.BossMonster);
        trial.Play(5);

        Assert.Silent(trial.Complaints);
        Assert.Superset(
            new HashSet<string> { "monster_miniBossRegular", "monster_bossGorgon has MovementSpeedBuff of frenzy_mode_loser" }, trial.Seen);
    }
}
