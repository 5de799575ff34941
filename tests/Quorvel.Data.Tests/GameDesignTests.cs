using Quorvel.Core;

namespace Quorvel.Data.Tests;

public class GameDesignTests
{
    readonly GameDefinitionModel definitions = new();

    [Fact]
    public void A_definition_is_one_instance_from_its_first_reference_on()
    {
        using var log = new LogRecorder();
        var mentioned = definitions.GetOrCreate<MonsterDefinition>("monster_regular");

        Assert.Same(mentioned, definitions.GetOrCreate<MonsterDefinition>("monster_regular"));
        Assert.Same(mentioned, definitions.Get<MonsterDefinition>("monster_regular"));
        Assert.False(definitions.Exists<SpellDefinition>("monster_regular"));
        Assert.Contains("monster_regular", Assert.Throws<InvalidOperationException>(() => mentioned.TryGetVariable("damage", out _)).Message);

        var missing = Assert.Throws<KeyNotFoundException>(() => definitions.Get<GameDesignDefinition>("monster_regular"));
        Assert.Equal("Can't find definition for id 'monster_regular'", missing.Message);
        Assert.Equal([$"Error Game_Definitions: {missing.Message}"], log.Lines);
        Assert.Throws<KeyNotFoundException>(() => definitions.GetAll<SpellDefinition>());
    }

    [Fact]
    public void Two_classes_may_use_the_same_id()
    {
        GameDesignDefinition unit = new UnitDefinition("archer"), spell = new SpellDefinition("archer");
        Assert.True(unit != spell);
        Assert.True(unit == new UnitDefinition("archer"));
        Assert.True(unit.Equals(spell));
        Assert.True(unit.CompareTo(new UnitDefinition("Archer")) > 0);
        Assert.Equal(1, unit.CompareTo(null));
    }

    [Theory]
    [InlineData("{slow}% and {Slow}%", "12% and {Slow}%")]
    [InlineData("{loss}% or {loss}", "-13% or -1")]
    [InlineData("{slow}\u00A0%", "12\u00A0%")]
    [InlineData("{discount}%", "35%")]
    [InlineData("{{damage}} for {time}s", "{2} for {time}s")]
    public void A_description_shows_the_numbers_of_its_definition(string text, string expected)
    {
        var spell = definitions.GetOrCreate<SpellDefinition>("spell");
        var variables = new Dictionary<string, Fix64>
        {
            ["slow"] = (Fix64)0.125f, ["loss"] = (Fix64)(-0.125f), ["damage"] = (Fix64)2.75f, ["discount"] = (Fix64)0.35f,
        };
        spell.Update(SpellRarity.Common, 0, -1, false, 0, 0, variables, new RecipeComponent(TimeSpan.Zero, []));

        Assert.Equal(expected, spell.InsertVariables(text));
        Assert.Equal(expected, new PowerUpLevel(1, variables).InsertVariables(text));
    }

    [Fact]
    public void Modifiers_of_merge_ranks_and_power_up_levels_begin_at_2()
    {
        var unit = new UnitDefinition("unit_archer");
        unit.Update(
            UnitType.Damage, UnitRarity.Common, UnitTarget.First, "", "", true, new ResourceDefinition("unit_archer"),
            [new UnitCardLevelData(3, 0, []), new UnitCardLevelData(1, 0, new() { ["damage"] = 10 })],
            [Modifiers(2, OperationType.Addition, 5)],
            [Modifiers(2, OperationType.Multiplication, 2), Modifiers(3, OperationType.Override, 7), Modifiers(4, OperationType.Power, 2)]);

        Assert.Equal((1, 3), (unit.GetMinimumCardLevel(), unit.GetMaximumCardLevel()));
        Assert.True(unit.GetUnitCardLevel(1).GetVariable("damage", out var damage));
        Assert.Equal(20, Modify(unit.GetMergeRankModifiers(2)));
        Assert.Equal(7, Modify(unit.GetMergeRankModifiers(3)));
        Assert.Equal(15, Modify(unit.GetManaPowerUpModifiers(2)));
        Assert.Throws<ArgumentOutOfRangeException>(() => Modify(unit.GetMergeRankModifiers(4)));

        var missing = Assert.Throws<InvalidOperationException>(() => unit.GetUnitCardLevel(2));
        Assert.Equal("Cannot find unit card level 2 for definition unit_archer.", missing.Message);

        int Modify(ModifiersData modifiers) => modifiers.GetModifier("damage", out var modifier) ? (int)modifier.GetModifiedValue(damage) : -1;
        static ModifiersData Modifiers(int index, OperationType operation, int value) => new(index, new() { ["damage"] = new(value, operation) });
    }

    [Theory]
    [InlineData(-3, 1)]
    [InlineData(1, 1)]
    [InlineData(2, 2)]
    [InlineData(9, 2)]
    public void Power_up_levels_are_clamped_to_the_valid_range(int asked, int given)
    {
        var powerUp = new PowerUpDefinition("power_up");
        Assert.Throws<ArgumentOutOfRangeException>(() => powerUp.GetPowerUpLevel(asked));

        powerUp.Update(0, -1, false, false, [new PowerUpLevel(1, []), new PowerUpLevel(2, [])]);
        Assert.Equal(given, powerUp.GetPowerUpLevel(asked).Level);
    }

    [Fact]
    public void The_steps_of_a_wave_become_events_spread_over_its_duration()
    {
        var monster = new MonsterDefinition("monster_fast");
        var wave = new WaveDefinition("wave_1");
        wave.Update(1, 60, 10, 500, ["boss"], 20,
        [
            new WaveIncrement(3, monster, 150, false),
            new WaveIncrement(0, null, 0, true),
            new WaveIncrement(1, monster, 100, true),
        ]);

        Assert.Equal(
            [
                "0 ToggleFrenzyMode(True)",
                "2 SetMonsterBaseHealth(100)",
                "2 SpawnMonsterWaveEvent(id=monster_fast, health=100, path=0)",
                "4 SetMonsterBaseHealth(150)",
                "4 SpawnMonsterWaveEvent(id=monster_fast, health=150, path=0)",
                "4 ToggleFrenzyMode(False)",
            ],
            wave.Events.Select(waveEvent => $"{waveEvent.SecondsSinceWaveStart} {waveEvent}"));
        Assert.Equal(6, wave.SpawningDurationInSeconds);
    }

    [Fact]
    public void Spawning_lasts_until_the_last_monster_plus_the_rest_duration()
    {
        var wave = new WaveDefinition("wave_1");
        WaveEvent[] events = [new SpawnMonstersWaveEvent(10, new MonsterDefinition("monster"), 100, 0, 5, 1.5f), new ToggleFrenzyMode(12, true)];
        wave.Update(1, 10, 500, [], 0, events, new WarmupConfig(1, 2, 3), restDuration: 3, waitForAllMonstersDead: true);
        Assert.Equal(19, wave.SpawningDurationInSeconds);
    }

    [Fact]
    public void The_bots_parameters_come_from_three_groups_of_constants()
    {
        using var log = new LogRecorder();
        var strategies = Constants("botStrategies", new("botTrophiesDivisor", 40), new("botTrophiesDivisor", 1));
        var deck = Constants("botDeckSelection", new("startDeckMaxTrophies", 12.5f), new("baseCardLevelDivisor", 13.5f));
        var damage = Constants("botDamageSettings", new Property("botDamageBaseFactor", 0.1f));

        GlobalBotConfig.Setup(strategies, deck, damage);

        Assert.Equal(40, GlobalBotConfig.BotTrophiesDivisor);
        Assert.Equal((12, 14), (GlobalBotConfig.StartDeckMaxTrophies, GlobalBotConfig.BaseCardLevelDivisor));
        Assert.Equal((long)(0.1f * 4294967296f), GlobalBotConfig.BotDamageBaseFactor.RawValue);
        Assert.Equal(0, GlobalBotConfig.BotSpellBaseChance);
        Assert.Contains("Error Game_Definitions: No value for property botSpellBaseChance in global constants definition botStrategies", log.Lines);
        Assert.Equal(15, log.Lines.Count);

        static GlobalConstantsDefinition Constants(string id, params Property[] properties)
        {
            var constants = new GlobalConstantsDefinition(id);
            constants.Update(properties);
            return constants;
        }
    }

    [Fact]
    public void A_ladder_links_its_steps_again_when_others_are_inserted()
    {
        LadderStep first = new("a", 0, 0, []), last = new("b", 1, 100, []), between = new("c", 0, 50, []);
        var ladder = new LadderDefinition("arena_ladder");
        ladder.Update(new ResourceDefinition("trophies"), [first, last], null);
        Assert.Same(last, first.NextStep);

        ladder.Update(ladder.RequiredResource, [first, between, last], null);

        Assert.Same(between, first.NextStep);
        Assert.Same(between, last.PreviousStep);
        Assert.Same(between, ladder.GetStep("c"));
        Assert.Equal([null, first, between, between, last], new long[] { -1, 49, 50, 99, 100 }.Select(ladder.GetUnLockedStep));
        Assert.Equal([false, true, false], ladder.SortedSteps.Select(step => step.IsCurrentStep(49)));
        Assert.Equal([false, true, true], ladder.SortedSteps.Select(step => step.IsCurrentStep(50)));
    }
}
