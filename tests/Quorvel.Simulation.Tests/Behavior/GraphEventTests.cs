namespace Quorvel.Simulation.Tests;

/// <summary>When event nodes trigger, and which values they output.</summary>
public sealed class GraphEventTests : IDisposable
{
    const string Say = "8 DebugLog{Message said}; 1:0>2:0, 2:0>8:0";

    readonly GraphBattle graphs = new();
    readonly PlayerEntity player;

    public GraphEventTests() => player = Battle.GetPlayer(TestBattle.Own);

    TestBattle Battle => graphs.Battle;

    public void Dispose() => graphs.Dispose();

    /// <summary>All events happen in tick 2 after the graph has run, so their targets run in tick 3.</summary>
    [Theory]
    [InlineData("OnSpellUsed", "said3")]
    [InlineData("OnSpellUsed{PlayerType Other}", "")]
    [InlineData("OnHeroAbilityUsed", "said3")]
    [InlineData("OnManaPowerUpChanged", "said3")]
    [InlineData("OnPowerUpLevelChanged{PowerUpDefinitionId powerUp_curse}", "said3")]
    [InlineData("OnPowerUpLevelChanged{PowerUpDefinitionId powerUp_300}", "")]
    [InlineData("OnMonsterSpawned", "said3")]
    [InlineData("OnUnitRemoved", "said3")]
    [InlineData("OnNextWaveStarted", "said3")]
    [InlineData("OnBossPhaseChanged", "said3")]
    // Values are recomputed in the tick after the change.
    [InlineData("OnDamageTaken", "said4")]
    [InlineData("OnAttackDamageChanged; 3 GetTargets{EntityType Unit}; 3:29>2:3", "said4")]
    // This node runs its targets immediately.
    [InlineData("OnUnitSpawned", "said2")]
    public void Event_nodes_trigger_when_the_graph_next_runs(string node, string expected)
    {
        var unit = Battle.AddUnit(TestBattle.Own, "archer", 0);
        var trace = graphs.Trace(player, $"1 Start; 2 {node}; {Say}", 6, tick =>
        {
            if (tick != 2)
                return;

            player.RaiseSpellUsed("spell_petrify");
            player.RaiseHeroAbilityUsed("ability");
            player.RaisePowerUpLevelChanged("powerUp_curse");
            player.SetManaPowerUpLevel("archer", 2);
            player.AddModifier(new DamageValueModifier(0, EntityId.Invalid, ModifierTag.Damage, 1, false, DamageType.Regular));
            Battle.State.RemoveEntity(unit.EntityId, EntityType.Unit);
            Battle.AddUnit(TestBattle.Own, "archer", 1)
                .AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.AttackDamageAbsolute, 1));
            Battle.AddMonster(TestBattle.Own);
            var wave = Battle.State.GetSystemState<WaveSystemState>();
            wave.CurrentWave++;
            wave.Phase = new WaveSystemWavePhase(WavePhaseType.BossMonster, 0, 0);
        });
        Assert.Equal(expected, trace);
    }

    [Fact]
    public void OnMonsterSpawned_outputs_new_monsters_only_once_even_if_the_graph_fails()
    {
        var counts = new List<int>();
        graphs.Attach(
            player,
            """
            1 Start; 2 OnMonsterSpawned; 3 SetVariable{Type Integer, Source Entity}; 4 CountListLength;
            5 Value{Type String, ValueString count}; 6 DoesEntityExist; 7 Delay;
            1:0>2:0, 2:0>3:0, 2:4>4:34, 5:12>3:41, 4:33>3:43, 3:0>6:0, 6:0>7:0, 2:4>6:4
            """);
        Assert.Throws<BehaviorException>(() =>
        {
            for (var tick = 0; tick < 4; tick++)
                Battle.TickEntities(() => Spawn(tick == 1 ? 2 : 0));
        });
        Assert.Equal(2, player.GetVariable<int>("count")!.Value);

        // The graph still receives events after the exception.
        Assert.Throws<BehaviorException>(() =>
        {
            Battle.TickEntities(() => Spawn(1));
            Battle.TickEntities();
        });
        Assert.Equal(1, player.GetVariable<int>("count")!.Value);

        void Spawn(int count)
        {
            for (; count > 0; count--)
                Battle.AddMonster(TestBattle.Own);
        }
    }

    [Fact]
    public void OnMonsterSpawned_omits_monsters_that_were_already_removed()
    {
        graphs.Attach(
            player,
            """
            1 Start; 2 OnMonsterSpawned; 3 SetVariable{Type EntityIdList, Source Entity}; 4 GetEntityIds;
            5 Value{Type String, ValueString met}; 1:0>2:0, 2:0>3:0, 2:4>4:4, 5:12>3:41, 4:74>3:43
            """);
        var boss = EntityId.Invalid;
        graphs.Trace(2, tick =>
        {
            if (tick > 0)
                return;

            Battle.AddMonster(TestBattle.Own);
            Battle.State.RemoveAllEntities(EntityType.Monster);
            boss = Battle.AddMonster(TestBattle.Own, "boss").EntityId;
        });
        Assert.Equal([boss], player.GetVariable<List<EntityId>>("met")!.Value!);
    }

    [Fact]
    public void IsDead_counts_a_kill_in_every_tick_until_the_graph_ends()
    {
        var monster = Battle.AddMonster(TestBattle.Own, health: 5);
        graphs.Attach(monster, $"1 Start; 2 IsDead; 3 IsDead; 1:0>3:0, 3:0>8:0; {Say}");
        graphs.Attach(monster, "1 Start; 2 ApplyDamage; 3 Value{ValueFix 7}; 4 SelfEntity; 1:0>2:0, 3:12>2:62, 4:3>2:3");

        Assert.Equal("said1 said1 said2 said2", graphs.Trace(3));
        Assert.Equal(4, Battle.State.BattleStats.GetStatsForPlayer(TestBattle.Own).GetKilledMonsterAmount("monster_regular"));
    }

    [Fact]
    public void OnDamageTaken_outputs_the_lost_fraction_of_health()
    {
        var boss = Battle.AddMonster(TestBattle.Own, "boss", health: 80);
        graphs.Attach(
            boss,
            """
            1 Start; 2 OnDamageTaken; 3 SetVariable{Source Entity}; 4 Value{Type String, ValueString lost};
            1:0>2:0, 2:0>3:0, 4:12>3:41, 2:80>3:43
            """);
        boss.AddModifier(new DamageValueModifier(0, EntityId.Invalid, ModifierTag.Damage, 20, false, DamageType.Regular));
        graphs.Trace(2);
        Assert.Equal((Fix64)0.25f, boss.GetVariable<Fix64>("lost")!.Value);
    }
}
