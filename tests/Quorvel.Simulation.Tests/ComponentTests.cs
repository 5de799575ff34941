namespace Quorvel.Simulation.Tests;

/// <summary>How modifiers determine the values of an entity.</summary>
public class ComponentTests
{
    readonly TestBattle battle = new();
    SimulationFrame Frame => battle.Frame;

    [Theory]
    [InlineData("0.01", "", "0.01")]
    [InlineData("0.01", "Slow a 0.5, Slow a 0.25", "0.0025")] // slows of one group add up
    [InlineData("0.01", "Slow a 0.5, Slow b 0.5", "0.0025")] // those of different groups multiply
    [InlineData("0.01", "MovementSpeedBuff x 0.5, Slow a 0.5, MovementSpeedBuff y 0.5", "0.01")]
    [InlineData("0.01", "Slow a 1, Slow a -1", "0")] // an entity that is stopped at any point of the list stays stopped
    [InlineData("0.01", "MovementSpeedBuff x -1", "0")]
    [InlineData("0.01", "MovementSpeedBuff x 2, Stun x 0", "0")]
    public void Speed_combines_slows_by_group_and_is_zero_when_stunned(string baseSpeed, string modifiers, string expected) =>
        AssertValue(new SpeedComponent(Fix64.Parse(baseSpeed)), modifiers, Fix64.Parse(expected));

    [Theory]
    [InlineData("2", "AttackSpeed a 0.25, AttackSpeed b 0.25", "3")]
    [InlineData("2", "AttackSpeed a -0.5", "0")] // a sum below zero stops the unit
    [InlineData("2", "AttackSpeed a 0.5, AttackSpeed a -0.25", "2.5")]
    [InlineData("2", "AttackSpeed a 0.5, AttackSpeed b -0.25, AttackSpeed b 1", "0")]
    public void Attack_speed_modifiers_add_fractions_of_the_base_value(string baseSpeed, string modifiers, string expected) =>
        AssertValue(new AttackSpeedComponent(Fix64.Parse(baseSpeed)), modifiers, Fix64.Parse(expected));

    [Fact]
    public void Critical_hit_chance_is_limited_to_one_and_factor_bonuses_add_up()
    {
        AssertValue(new CriticalHitChanceComponent((Fix64)0.125f), "CriticalHitChance a 0.75, CriticalHitChance b 0.5", 1);
        AssertValue(new CriticalHitFactorComponent(2), "CriticalHitFactor a 0.25, CriticalHitFactor a 0.25", 3);
    }

    [Fact]
    public void Shield_absorbs_only_later_damage()
    {
        AssertValue(new ShieldComponent(0), "MonsterShield a 50, Damage a 20", 30);
        AssertValue(new ShieldComponent(0), "Damage a 20, BossShield a 50", 50);
        AssertValue(new ShieldComponent(0), "MonsterShield a 10, Damage a 20, MonsterShield a 5", 5);
    }

    [Fact]
    public void Vulnerability_increases_all_hits_while_it_lasts()
    {
        var health = new HealthComponent(100);
        var reported = new List<Fix64>();
        Fix64 Next(params Modifier[] modifiers)
        {
            Array.ForEach(modifiers, health.AddModifierIfApplicable);
            health.DamageTaken += reported.Add;
            health.ApplyModifiers(Frame);
            health.OnFrameComplete();
            return health.Value;
        }

        var hits = new[] { Hit(10), Hit(20) };
        Assert.Equal(70, Next(hits));
        Assert.Equal(55, Next(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.Vulnerable, Fix64.Half)));
        Assert.Equal([15, 30], hits.Select(hit => hit.FinalDamage));
        health.RemoveModifier(ModifierTag.Vulnerable);
        Assert.Equal(70, Next());
        Assert.Equal(60, Next(Hit(10)));
        Assert.Equal(-40, Next(Hit(100)));

        Assert.Equal(0, health.NonNegativeValue);
        Assert.Equal([0.3, 0.15, 0, 0.6], reported.Select(share => Math.Round((double)share, 6)));
    }

    [Fact]
    public void First_hit_on_an_entity_without_health_counts_as_a_total_loss()
    {
        var health = new HealthComponent(0);
        health.AddModifierIfApplicable(Hit(1));

        health.ApplyModifiers(Frame);

        Assert.Equal(1, health.DamageTakenOverall);
    }

    [Fact]
    public void Mana_multiplier_applies_only_to_later_gains()
    {
        var mana = battle.GetPlayer(TestBattle.Own).GetComponent<ManaComponent>()!;
        void Add(ModifierTag tag, Fix64 value) => mana.AddModifierIfApplicable(new ValueModifier<Fix64>(0, EntityId.Invalid, tag, value));

        Add(ModifierTag.Mana, 10);
        mana.ApplyModifiers(Frame);
        Add(ModifierTag.ManaMultiplier, 1);
        Add(ModifierTag.Mana, 10);
        mana.AddModifierIfApplicable(new ValueModifier<int>(0, EntityId.Invalid, ModifierTag.Mana, 5));
        Add(ModifierTag.Mana, -30);
        mana.ApplyModifiers(Frame);

        Assert.Equal(110, mana.Value);
        var stats = battle.State.BattleStats.GetStatsForPlayer(TestBattle.Own);
        Assert.Equal((140, 30, 140, 110), (stats.GetManaGained(), stats.GetManaSpend(), stats.GetMaxManaReached(), (long)stats.GetCurrentMana()));
    }

    [Fact]
    public void Each_discount_applies_to_the_price_left_by_the_others()
    {
        var player = battle.GetPlayer(TestBattle.Own);
        player.SpawnedUnitsCount = 2;
        Assert.Equal(30, player.GetFinalUnitCost(battle.Data));

        player.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.DeploymentDiscount, (Fix64)0.25f));
        Assert.Equal(23, player.GetFinalUnitCost(battle.Data));

        player.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.DeploymentDiscount, Fix64.Half));
        Assert.Equal(12, player.GetFinalUnitCost(battle.Data));
    }

    [Fact]
    public void Immunity_removes_existing_modifiers_and_blocks_new_ones()
    {
        var monster = battle.AddMonster(TestBattle.Own);
        Modifier Slow(string group) => new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.Slow, group, Fix64.Half, null, false);
        monster.AddModifier(Slow("ice"));

        monster.AddImmunity(Slow("web"));
        Assert.False(monster.HasModifier(ModifierTag.Slow));
        monster.AddModifier(Slow("ice"));
        Assert.False(monster.HasModifier(ModifierTag.Slow));
        monster.AddModifier(Slow("ice"), forceAdd: true);
        Assert.True(monster.HasModifier(ModifierTag.Slow, "ice"));
        Assert.False(monster.HasModifier(ModifierTag.Slow, "web"));

        monster.RemoveImmunity(ModifierTag.Slow);
        monster.AddModifier(Slow("web"));
        Assert.Equal(1, monster.GetModifierValue(ModifierTag.Slow));
    }

    /// <summary>Components only process changes since the last tick, but the result must equal that of a full recomputation.</summary>
    [Fact]
    public void Values_depend_only_on_the_current_modifiers()
    {
        var random = new Random(7);
        ModifierTag[] tags =
        [
            ModifierTag.Damage, ModifierTag.Vulnerable, ModifierTag.Slow, ModifierTag.MovementSpeedBuff, ModifierTag.Mana,
            ModifierTag.ManaMultiplier, ModifierTag.AttackSpeed, ModifierTag.MonsterShield, ModifierTag.CriticalHitChance,
        ];
        var player = battle.GetPlayer(TestBattle.Own);
        Func<ValuesComponent>[] makers =
        [
            () => new HealthComponent(1000), () => new SpeedComponent(1), () => new ManaComponent(100, TestBattle.Own),
            () => new AttackSpeedComponent(1), () => new ShieldComponent(0), () => new CriticalHitChanceComponent(0),
        ];
        foreach (var make in makers)
        {
            EntityComponent component = make();
            for (var step = 0; step < 300; step++)
            {
                var tag = tags[random.Next(tags.Length)];
                var source = new EntityId(random.Next(3), TestBattle.Own);
                var value = (Fix64)(random.Next(1, 8) / 16f);
                if (random.Next(4) == 0)
                    component.RemoveModifier(source, tag);
                else
                    component.AddModifierIfApplicable(tag == ModifierTag.Damage ? Hit(value) : new ValueModifier<Fix64>(0, source, tag, value));
                if (random.Next(3) == 0)
                    component = component.Copy();
                component.ApplyModifiers(Frame);

                var fresh = make();
                foreach (var modifier in component.Modifiers)
                    fresh.AddModifierIfApplicable(modifier);
                fresh.ApplyModifiers(Frame);
                Assert.Equal(fresh.Value, ((ValuesComponent)component).Value);
            }
        }
    }

    static DamageValueModifier Hit(Fix64 damage) => new(0, EntityId.Invalid, ModifierTag.Damage, damage, false, DamageType.Regular);

    void AssertValue(ValuesComponent component, string modifiers, Fix64 expected)
    {
        foreach (var modifier in modifiers.Split(", ", StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = modifier.Split(' ');
            component.AddModifierIfApplicable(new ValueModifier<Fix64>(
                0, EntityId.Invalid, Enum.Parse<ModifierTag>(parts[0]), parts[1], Fix64.Parse(parts[2]), null, false));
        }

        component.ApplyModifiers(Frame);

        Assert.Equal((double)expected, (double)component.Value, 8);
    }
}
