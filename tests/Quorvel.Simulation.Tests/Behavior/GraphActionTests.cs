namespace Quorvel.Simulation.Tests;

/// <summary>How action nodes change the battle.</summary>
public sealed class GraphActionTests : IDisposable
{
    static readonly PlayerId Own = TestBattle.Own;
    static readonly PlayerId Bot = TestBattle.Bot;

    readonly GraphBattle graphs = new();

    TestBattle Battle => graphs.Battle;
    SimulationState State => Battle.State;

    public void Dispose() => graphs.Dispose();

    [Theory]
    // Shields absorb damage that does not come from units. Only the remaining damage is rounded, halves to the even number.
    [InlineData(5, 7.5f, false, 1, 0, 1)]
    [InlineData(5, 3, false, 1, 2, 3)]
    [InlineData(0, 1.5f, false, 1, 0, 1)]
    [InlineData(5, 2, true, 1, 5, 1)]
    // What one hit has used up is gone for the others of the same tick.
    [InlineData(1, 1, false, 3, 0, 1)]
    public void Shields_absorb_damage_except_that_of_units(int shield, float damage, bool isUnit, int attackers, int shieldLeft, int heartsLeft)
    {
        var player = Battle.GetPlayer(Own);
        player.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.MonsterShield, shield));
        Battle.TickEntities();

        for (var i = 0; i < attackers; i++)
        {
            graphs.Attach(
                isUnit ? Battle.AddUnit(Own, "archer", i) : Battle.AddMonster(Own),
                $"1 Start; 2 ApplyDamage; 3 Value{{ValueFix {(Fix64)damage}}}; 4 PlayerEntity; 1:0>2:0, 3:12>2:62, 4:3>2:3");
        }

        Battle.TickEntities();

        Assert.Equal((shieldLeft, heartsLeft), (player.GetShield(), player.GetHealth()));
    }

    [Theory]
    [InlineData(0, 10)]
    [InlineData(1, 20)]
    public void Units_are_credited_with_their_damage_including_critical_hits(int chance, int expected)
    {
        var unit = Battle.AddUnit(Own, "archer", 0);
        var monster = Battle.AddMonster(Own);
        unit.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.CriticalHitChance, chance));
        Battle.TickEntities();

        Run(unit, "2 ApplyDamage; 3 GetAttackDamage; 4 GetTargets{EntityType Monster}; 1:0>2:0, 3:12>2:62, 4:4>2:4");

        Assert.Equal(100 - expected, (int)monster.Health.Value);
        Assert.Equal(expected, (int)State.BattleStats.GetStatsForPlayer(Own).GetDamageForUnit("archer"));
    }

    [Fact]
    public void Bots_low_on_the_ladder_deal_less_damage_on_their_own_board_only()
    {
        var unit = Battle.AddUnit(Bot, "archer", 0);
        var (own, other) = (Battle.AddMonster(Bot), Battle.AddMonster(Own));
        TuneBot(threshold: 400, baseFactor: 0.5f);
        try
        {
            Run(unit, "2 ApplyDamage; 3 Value{ValueFix 25}; 4 GetTargets{EntityType Monster, PlayerType Any}; 1:0>2:0, 3:12>2:62, 4:4>2:4");
        }
        finally
        {
            TuneBot(0, 0);
        }

        Assert.Equal((88, 75), ((int)own.Health.Value, (int)other.Health.Value));

        static void TuneBot(float threshold, float baseFactor)
        {
            var values = new GlobalConstantsDefinition("botDamageSettings");
            values.Update([new("botDamageReductionTrophiesThreshold", threshold), new("botDamageBaseFactor", baseFactor)]);
            GlobalBotConfig.Setup(values, values, values);
        }
    }

    [Theory]
    // The monster has slows of 0.1 in group a and 0.2 in group b.
    [InlineData("2 AddModifier{Target Self, ModifierTag Slow}", "0.6")]
    [InlineData("2 AddModifier{Target Self, ModifierTag Slow, replaceExisting true}", "0.3")]
    [InlineData("""
        2 AddModifier{Target Self, ModifierTag Slow, replaceExisting true}; 5 Value{Type String, ValueString a};
        5:12>2:11
        """, "0.5")]
    [InlineData("2 RemoveModifier{ModifierTag Slow}; 5 Value{Type String, ValueString b}; 5:12>2:11", "0.1")]
    [InlineData("2 RemoveModifier{ModifierTag Slow}", "0")]
    [InlineData("2 AddImmunity{ModifierTag Slow}; 6 AddModifier{Target Self, ModifierTag Slow}; 2:0>6:0, 3:12>6:12", "0")]
    [InlineData("2 AddImmunity{ModifierTag Slow}; 6 AddModifier{Target Self, ModifierTag Slow, forceAdd true}; 2:0>6:0, 3:12>6:12", "0.3")]
    // Without a linked entity, the node does nothing.
    [InlineData("2 AddModifier{ModifierTag Slow}", "0.3")]
    public void Nodes_add_replace_and_remove_modifiers(string graph, string expected)
    {
        var monster = Battle.AddMonster(Own);
        monster.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.Slow, "a", Fix64.Parse("0.1"), null, false));
        monster.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.Slow, "b", Fix64.Parse("0.2"), null, false));
        Run(monster, $"{graph}; 3 Value{{ValueFix 0.3}}; 1:0>2:0, 3:12>2:12");
        Assert.Equal((double)Fix64.Parse(expected), (double)monster.GetModifierValue(ModifierTag.Slow), 6);
    }

    [Fact]
    public void AddComponent_gives_a_unit_an_attack_speed()
    {
        var priest = Battle.AddUnit(Own, "priest", 0);
        Run(priest, "2 AddComponent; 3 Value{ValueFix 2}; 1:0>2:0, 3:12>2:12");
        Assert.Equal(2, priest.AttackSpeed);
    }

    /// <summary>The graph sets the integer 1, then the fraction 0.5.</summary>
    [Theory]
    [InlineData("2:0>6:0", 1, null)]
    [InlineData("2:0>3:0, 3:0>6:0", null, 0.5f)]
    public void Variables_keep_their_type_until_they_are_deleted(string order, int? whole, float? fraction)
    {
        var player = Battle.GetPlayer(Own);
        Run(player, $$"""
            2 SetVariable{Type Integer, Source Player}; 3 DeleteVariable{Source Player}; 6 SetVariable{Source Player};
            4 Value{Type String, ValueString hits}; 5 Value{Type Integer, ValueInt 1}; 7 Value{ValueFix 0.5};
            1:0>2:0, {{order}}, 4:12>2:41, 4:12>3:41, 4:12>6:41, 5:12>2:43, 7:12>6:43
            """);
        Assert.Equal(whole, player.GetVariable<int>("hits")?.Value);
        Assert.Equal(fraction, (float?)player.GetVariable<Fix64>("hits")?.Value);
    }

    [Theory]
    [InlineData("AddOnlyIfNotExisting", 1)]
    [InlineData("ReplaceExisting", 1)]
    [InlineData("AddAlways", 2)]
    public void Added_behaviours_act_on_behalf_of_the_entity_that_added_them(string condition, int hits)
    {
        // The poison damages its host on behalf of the archer, even while the host is stunned.
        Battle.Graphs["poison"] =
            [GraphText.Parse("poison", """
                1 Start; 2 ApplyDamage; 3 Value{ValueFix 7}; 4 SelfEntity; 5 RemoveBehavior;
                1:0>2:0, 3:12>2:62, 4:3>2:3, 2:0>5:0
                """)];
        var archer = Battle.AddUnit(Own, "archer", 0);
        var monster = Battle.AddMonster(Own);
        monster.AddModifier(new Modifier(0, EntityId.Invalid, ModifierTag.Stun, null, null, false));

        Run(archer, $$"""
            2 AddBehavior{AddBehaviourCondition {{condition}}}; 3 Value{Type String, ValueString poison};
            4 GetTargets{EntityType Monster}; 5 DebugLog;
            1:0>5:0, 5:0>2:0, 5:0>2:0, 3:12>2:7, 4:4>2:4
            """);
        Assert.True(monster.HasBehavior("poison"));
        Battle.TickEntities();

        Assert.Equal(100 - (7 * hits), (int)monster.Health.Value);
        Assert.Equal(7 * hits, (int)State.BattleStats.GetStatsForPlayer(Own).GetDamageForUnit("archer"));
        Assert.False(monster.HasBehavior("poison"));
    }

    [Theory]
    [InlineData(1, true, "2")]
    [InlineData(7, true, "7")]
    [InlineData(3, false, "2")]
    [InlineData(1, false, "")]
    public void MergeRank_replaces_the_unit_in_its_slot(int rank, bool upgrade, string expected)
    {
        var unit = Battle.AddUnit(Own, "archer", 4, rank);
        Run(Battle.GetPlayer(Own), $$"""
            2 MergeRank; 3 Value{Type Boolean, ValueBool {{upgrade}}}; 4 GetTargets{EntityType Unit};
            1:0>2:0, 3:12>2:17, 4:4>2:4
            """);

        Assert.Equal(expected, string.Join(' ', State.Units.Select(successor => successor.MergeRank)));
        Assert.All(State.Units, successor => Assert.Equal(unit.Position, successor.Position));
    }

    /// <summary>Quests ask for heroes of a rank, however they got it.</summary>
    [Fact]
    public void Raised_units_count_towards_the_highest_number_of_their_rank()
    {
        Battle.AddUnit(Own, "archer", 0, 3);
        Battle.AddUnit(Own, "mage", 1, 3);
        Run(Battle.GetPlayer(Own), "2 MergeRank; 3 Value{Type Boolean, ValueBool true}; 4 GetTargets{EntityType Unit}; 1:0>2:0, 3:12>2:17, 4:4>2:4");
        Assert.Equal(2, State.BattleStats.GetStatsForPlayer(Own).GetMaxConcurrentUnitMergeRanks().GetValueOrDefault(4));
    }

    [Fact]
    public void MergeUnits_merges_pairs_up_to_the_given_number()
    {
        for (var slot = 0; slot < 5; slot++)
            Battle.AddUnit(Own, "archer", slot);
        Battle.AddUnit(Own, "archer", 5, 7);

        var player = Battle.GetPlayer(Own);
        Run(player, """
            2 MergeUnits; 3 Value{Type Integer, ValueInt 3}; 4 GetTargets{EntityType Unit};
            5 SetVariable{Type Integer, Source Entity}; 6 Value{Type String, ValueString merged};
            1:0>2:0, 3:12>2:13, 4:4>2:4, 2:0>5:0, 6:12>5:41, 2:13>5:43
            """);

        Assert.Equal([1, 2, 2, 7], State.Units.Select(unit => unit.MergeRank).Order());
        Assert.Equal(2, player.GetVariable<int>("merged")!.Value);
    }

    [Fact]
    public void Shuffled_units_keep_their_rank_and_slot()
    {
        var units = new[] { Battle.AddUnit(Own, "archer", 2, 3), Battle.AddUnit(Own, "mage", 7, 2) };
        Run(Battle.GetPlayer(Own), "2 ShuffleUnits; 3 GetTargets{EntityType Unit}; 1:0>2:0, 3:4>2:68");
        Assert.Equal(units.Select(unit => (unit.Position, unit.MergeRank)), State.Units.Select(unit => (unit.Position, unit.MergeRank)));
        Assert.Empty(State.Units.Intersect(units));
    }

    [Theory]
    [InlineData("archer", true, 2, 100)]
    [InlineData("archer", false, 1, 0)]
    public void ChangeUnitLevel_applies_to_the_unit_and_its_kind(string kind, bool increase, int level, int mana)
    {
        var unit = Battle.AddUnit(Own, kind, 0);
        var player = Battle.GetPlayer(Own);
        Run(player, $$"""
            2 ChangeUnitLevel; 3 Value{Type Boolean, ValueBool {{increase}}}; 4 GetTargets{EntityType Unit};
            5 SetVariable{Source Entity}; 6 Value{Type String, ValueString mana};
            1:0>2:0, 3:12>2:78, 4:4>2:4, 2:0>5:0, 6:12>5:41, 2:79>5:43
            """);
        Assert.Equal((level, level), (unit.ManaPowerUp, player.GetManaPowerUpLevel(kind)));
        Assert.Equal(mana, player.GetVariable<Fix64>("mana")!.Value);
    }

    [Fact]
    public void Latest_unit_is_cloned_to_a_free_slot_if_there_is_one()
    {
        for (var slot = 0; slot < 14; slot++)
            Battle.AddUnit(Own, slot == 13 ? "mage" : "archer", slot, 2);
        const string Clone = """
            2 SpawnUnit; 3 GetLastCreatedUnitSpawnData; 4 PlayerEntity; 5 DebugLog{Message done};
            1:0>2:0, 4:3>3:46, 3:50>2:50, 4:6>2:18, 2:0>5:0
            """;

        Run(Battle.GetPlayer(Own), Clone);
        var clone = State.Units[14];
        Assert.Equal(("mage", 2, new IntVector2(2, 4)), (clone.DefinitionId, clone.MergeRank, clone.Position.GridPosition));

        var trace = graphs.Trace(Battle.GetPlayer(Own), "1 Start; " + Clone, 1);
        Assert.Equal("No free position to clone unit for player OFFLINE0 done0", trace);
    }

    [Fact]
    public void Monsters_are_sent_immediately_or_queued()
    {
        var wave = State.GetSystemState<WaveSystemState>();
        wave.MonsterBaseHealth = 30;
        Run(Battle.GetPlayer(Own), """
            2 RegisterMonsterForSpawn{InstantSpawn true}; 3 Value{Type String, ValueString boss};
            4 PlayerEntity{PlayerType Other}; 5 Value{ValueFix 0.5}; 6 RegisterMonsterForSpawn;
            1:0>2:0, 3:12>2:71, 4:3>2:46, 5:12>2:8, 2:0>6:0
            """);

        var boss = Assert.Single(State.Monsters);
        Assert.Equal((Bot, 30, true), (boss.OwnerId, (int)boss.BaseHealth, boss.Position >= Fix64.Half));
        Assert.Equal(new MonsterSpawnData("__DEFAULT_MONSTER__", true), Assert.Single(wave.GetPlayerSystemState(Own).SpawnQueue));
    }

    /// <summary>Battles with rollback are copied in every tick.</summary>
    [Theory]
    [InlineData("2 SpawnUnit; 9 GetLastCreatedUnitSpawnData; 8:3>9:46, 9:50>2:50, 8:6>2:18, 2:51>4:3")]
    [InlineData("2 RegisterMonsterForSpawn{InstantSpawn true}; 9 Value{Type String, ValueString boss}; 9:12>2:71, 2:51>4:3")]
    [InlineData("2 ForEachEntity; 9 GetTargets{EntityType Unit}; 9:4>2:4, 2:52>4:3")]
    public void Node_outputs_are_still_found_after_copying_the_battle(string graph)
    {
        Battle.AddUnit(Own, "archer", 0);
        Run(Battle.GetPlayer(Own), $$"""
            3 Delay{DelayType Ticks}; 4 VisualEffect{VisualEffectId glow, IsOneShot false}; 5 Value{Type Integer, ValueInt 1};
            8 PlayerEntity; 1:0>2:0, 2:0>3:0, 5:12>3:15, 3:0>4:0; {{graph}}
            """);

        Battle.Frame = Battle.Frame.Copy();
        Battle.TickEntities();

        Assert.Single(State.GetAllEntities(), entity => entity.VisualEffects.Count > 0);
    }

    [Fact]
    public void Graphs_cannot_destroy_players()
    {
        Run(Battle.GetPlayer(Own), "2 Destroy; 1:0>2:0");
        Assert.Equal(2, State.Players.Count);
        Assert.Empty(State.ToBeDestroyed);
    }

    [Theory]
    [InlineData("2 SetPathPosition; 3 Value{ValueFix 0.7}; 4 SelfEntity; 3:12>2:12, 4:3>2:49", "1")]
    [InlineData("2 SetPathPosition; 3 Value{ValueFix -0.25}; 4 SelfEntity; 3:12>2:12, 4:3>2:49", "0.25")]
    [InlineData("2 SetPathPosition", "0")]
    public void SetPathPosition_moves_monsters_on_their_path(string graph, string expected)
    {
        var monster = Battle.AddMonster(Own, position: 0.5f, speed: 0);
        Run(monster, graph + "; 1:0>2:0");
        Assert.Equal(Fix64.Parse(expected), monster.Position);
    }

    [Fact]
    public void Effects_and_animations_are_reported_in_order()
    {
        var (first, second) = (Battle.AddMonster(Own), Battle.AddMonster(Own));
        Run(first, """
            2 VisualEffect{VisualEffectId splash}; 3 GetTargets{EntityType Monster}; 4 SelfEntity; 5 Value{ValueFix 7};
            6 VisualEffect{VisualEffectId glow, IsOneShot false}; 7 TriggerAnimation{Animation 3};
            8 TriggerSpellAnimation{DefinitionId spell_petrify};
            1:0>2:0, 4:3>2:3, 3:4>2:4, 5:12>2:24, 2:0>6:0, 4:3>6:3, 6:0>7:0, 7:0>8:0
            """);

        var splashes = State.SimulationMessages.OfType<SimulationMessages.VisualEffectMessage>().ToList();
        Assert.Equal([first.EntityId, first.EntityId, second.EntityId], splashes.Select(message => message.EntityId));
        Assert.All(splashes, message => Assert.Equal((Fix64)7, message.VisualEffect.Parameter));
        Assert.Equal("glow", Assert.Single(first.VisualEffects).EffectId);
        var animation = Assert.IsType<SimulationMessages.TriggerAnimationMessage>(State.SimulationMessages[3]);
        var spell = Assert.IsType<SimulationMessages.TriggerSpellAnimationMessage>(State.SimulationMessages[4]);
        Assert.Equal((3, "spell_petrify"), (animation.AnimationId, spell.DefinitionId));
    }

    void Run(IEntity host, string graph) => graphs.Trace(host, "1 Start; " + graph, 1);
}
