namespace Quorvel.Simulation.Tests;

/// <summary>When nodes run. Each case is a graph and the messages that it logs, each with its tick.</summary>
public sealed class GraphFlowTests : IDisposable
{
    const string Words = "; 91 DebugLog{Message a}; 92 DebugLog{Message b}; 93 DebugLog{Message c}";

    readonly GraphBattle graphs = new();

    public void Dispose() => graphs.Dispose();

    [Theory]
    // Delays start in the tick that reaches them, and loops have a constant period.
    [InlineData("2 Delay{DelayType Ticks}; 3 Value{Type Integer, ValueInt 3}; 1:0>2:0, 3:12>2:15, 2:0>91:0, 91:0>2:0", 9, "a3 a6")]
    [InlineData("2 Delay{DelayType Ticks}; 3 Value{Type Integer, ValueInt 0}; 1:0>2:0, 3:12>2:15, 2:0>91:0", 3, "a0")]
    [InlineData("2 Delay; 3 Value{ValueFix 1}; 1:0>2:0, 3:12>2:15, 2:0>91:0", 40, "a30")]
    [InlineData("2 Delay; 3 Value{ValueFix 0.1}; 1:0>2:0, 3:12>2:15, 2:0>91:0", 10, "a3")]
    [InlineData("2 Delay; 3 Value{ValueFix 0}; 1:0>2:0, 3:12>2:15, 2:0>91:0", 3, "a0")]
    // A delay shorter than a tick ends several times at once.
    [InlineData("2 Delay; 3 Value{ValueFix 0.01}; 1:0>2:0, 3:12>2:15, 2:0>91:0", 5, "a1 a1 a1")]
    // Nodes run in the order of their links, and a node that is linked twice runs twice.
    [InlineData("""
        2 IfCondition; 3 Value{Type Boolean, ValueBool true};
        1:0>2:0, 3:12>2:16, 2:1>92:0, 2:0>93:0, 2:0>91:0, 2:0>91:0
        """, 2, "c0 a0 a0")]
    [InlineData("2 IfCondition; 3 Value{Type Boolean}; 1:0>2:0, 3:12>2:16, 2:1>92:0, 2:0>91:0", 2, "b0")]
    // The loop runs once for each of the two players, without waiting nodes. Then the graph continues.
    [InlineData("""
        2 ForEachEntity; 3 GetTargets{PlayerType Any}; 4 Delay{DelayType Ticks}; 5 Value{Type Integer, ValueInt 1};
        1:0>2:0, 3:4>2:4, 2:2>91:0, 2:2>4:0, 5:12>4:15, 4:0>92:0, 2:0>93:0
        """, 4, "a0 a0 b0 c0")]
    public void Control_follows_the_links(string graph, int ticks, string expected) =>
        Assert.Equal(expected, graphs.Trace(graphs.Battle.GetPlayer(TestBattle.Own), "1 Start; " + graph + Words, ticks));

    [Theory]
    // A unit starts to aim 8 ticks before an attack, multiplied by its attack speed.
    [InlineData(1f, "30 60", "22 53")]
    [InlineData(0.5f, "60", "56")]
    [InlineData(2f, "15 30 45 60", "0 16 31 46 61")]
    // A period of 17.6 ticks is rounded up.
    [InlineData(1.7f, "18 36 54", "5 23 41 59")]
    public void Attacks_follow_the_attack_speed(float attackSpeed, string attacks, string aims)
    {
        graphs.Battle.AddUnit("archer", damage: 10, attackSpeed);
        var unit = graphs.Battle.AddUnit(TestBattle.Own, "archer", 0);
        var monster = graphs.Battle.AddMonster(TestBattle.Own);

        var aimed = new List<uint>();
        var trace = graphs.Trace(
            unit,
            """
            1 Start; 2 Attack; 3 GetTargets{EntityType Monster}; 4 Delay{DelayType Ticks}; 5 Value{Type Integer, ValueInt 1};
            6 DebugLog{Message hit};
            1:0>2:0, 3:4>2:4, 2:0>6:0, 6:0>4:0, 5:12>4:15, 4:0>2:0
            """,
            62,
            _ =>
            {
                if (unit.AttackState == AttackState.Attacking)
                    aimed.Add(unit.LastAttackTick);
            });

        Assert.Equal(string.Join(' ', attacks.Split(' ').Select(tick => "hit" + tick)), trace);
        Assert.Equal(aims, string.Join(' ', aimed.Distinct()));
        Assert.Equal(monster.EntityId, unit.AttackTarget);
    }

    [Fact]
    public void Units_with_an_attack_speed_of_zero_wait_until_it_rises()
    {
        var unit = graphs.Battle.AddUnit(TestBattle.Own, "archer", 0);
        unit.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.AttackSpeed, -Fix64.Half));
        graphs.Battle.TickEntities();
        Assert.Equal(0, unit.AttackSpeed);
        Assert.Equal("", graphs.Trace(
            unit, "1 Start; 2 Attack; 3 GetTargets{EntityType Monster}; 4 DebugLog{Message hit}; 1:0>2:0, 3:4>2:4, 2:0>4:0", 40));

        unit.RemoveModifier(ModifierTag.AttackSpeed);
        Assert.Equal("hit31", graphs.Trace(40));
    }

    [Fact]
    public void Units_choose_a_new_target_when_theirs_is_gone()
    {
        var unit = graphs.Battle.AddUnit(TestBattle.Own, "archer", 0);
        var first = graphs.Battle.AddMonster(TestBattle.Own, position: 0.5f);
        var second = graphs.Battle.AddMonster(TestBattle.Own);
        graphs.Trace(
            unit,
            "1 Start; 2 Attack; 3 GetTargets{EntityType Monster}; 4 PathPositionFilter{PositionOption First}; 1:0>2:0, 3:4>2:4, 4:10>3:10",
            1);
        Assert.Equal(first.EntityId, unit.AttackTarget);

        graphs.State.RemoveEntity(first.EntityId, EntityType.Monster);
        graphs.Trace(1);
        Assert.Equal(second.EntityId, unit.AttackTarget);

        graphs.State.RemoveEntity(second.EntityId, EntityType.Monster);
        graphs.Trace(1);
        Assert.Equal(EntityId.Invalid, unit.AttackTarget);
    }

    [Fact]
    public void Units_can_keep_their_target_when_they_aim_again()
    {
        var unit = graphs.Battle.AddUnit(TestBattle.Own, "archer", 0);
        var first = graphs.Battle.AddMonster(TestBattle.Own);
        graphs.Trace(
            unit,
            """
            1 Start; 2 Attack; 3 ConcatEntities; 4 GetTargets{EntityType Monster}; 5 AgeFilter;
            1:0>2:0, 2:4>3:60, 4:4>3:61, 5:10>4:10, 3:4>2:4
            """,
            1);

        // The youngest monster, which a unit without a target would choose.
        graphs.Battle.AddMonster(TestBattle.Own);
        graphs.Trace(25);
        Assert.Equal((AttackState.Attacking, first.EntityId), (unit.AttackState, unit.AttackTarget));
    }

    [Theory]
    [InlineData(ModifierTag.Stun)]
    [InlineData(ModifierTag.Petrify)]
    public void Stunned_or_petrified_entities_run_only_passive_graphs(ModifierTag tag)
    {
        IEntity host = tag == ModifierTag.Stun
            ? graphs.Battle.AddMonster(TestBattle.Own)
            : graphs.Battle.AddUnit(TestBattle.Own, "archer", 0);
        const string InEachTick = "1 Start; 2 Delay{DelayType Ticks}; 3 Value{Type Integer, ValueInt 1}; 1:0>2:0, 3:12>2:15, ";
        graphs.Attach(host, InEachTick + "2:0>91:0, 91:0>2:0" + Words);
        graphs.Attach(host, InEachTick + "2:0>92:0, 92:0>2:0" + Words, isPassive: true);
        Assert.Equal("b1 a1", graphs.Trace(2));

        host.AddModifier(new Modifier(0, EntityId.Invalid, tag, null, null, false));
        Assert.Equal("b0 b1", graphs.Trace(2));
        host.RemoveModifier(tag);
        Assert.Equal("b0 a0 b1 a1", graphs.Trace(2));
    }

    [Fact]
    public void Removed_entities_are_kept_until_their_destroy_nodes_have_finished()
    {
        var unit = graphs.Battle.AddUnit(TestBattle.Own, "archer", 0);
        graphs.Attach(
            unit,
            """
            1 Start; 2 OnDestroy; 3 Delay{DelayType Ticks}; 4 Value{Type Integer, ValueInt 2};
            1:0>91:0, 2:0>92:0, 92:0>3:0, 4:12>3:15, 3:0>93:0
            """ + Words);
        Assert.Equal("a0", graphs.Trace(2));

        graphs.State.RemoveEntity(unit.EntityId, EntityType.Unit);
        Assert.Equal("b0", graphs.Trace(2));
        Assert.False(unit.DestroyBehaviorFinished);
        Assert.Equal("c0", graphs.Trace(1));
        Assert.True(unit.DestroyBehaviorFinished);
    }

    [Theory]
    [InlineData("""
        2 IfCondition; 3 Value{Type Boolean};
        3:12>2:16, 1:0>2:0, 2:1>2:0
        """, "test0, node 2 (IfConditionNode): The nodes form an endless loop")]
    [InlineData("2 Delay; 1:0>2:0", "test0, node 2 (SecondsDelayNode): The input Delay is not linked.")]
    [InlineData("2 OnDamageTaken; 3 IsDead; 1:0>3:0", "test0, node 3 (IsDeadNode): The Unit has no HealthComponent.")]
    public void Errors_name_the_graph_and_the_node(string graph, string expected)
    {
        graphs.Attach(graphs.Battle.AddUnit(TestBattle.Own, "archer", 0), "1 Start; " + graph);
        Assert.Contains(expected, Assert.Throws<BehaviorException>(() => graphs.Battle.TickEntities()).Message);
    }

    [Fact]
    public void Endless_spawning_of_units_throws()
    {
        var player = graphs.Battle.GetPlayer(TestBattle.Own);
        graphs.Attach(
            player,
            """
            1 Start; 2 OnUnitSpawned; 3 SpawnUnit; 4 RandomUnitSpawnData{KeepPosition true}; 5 PlayerEntity;
            1:0>2:0, 2:0>3:0, 2:3>4:3, 4:50>3:50, 5:6>3:18
            """);
        graphs.Battle.TickEntities();

        // The end of the tick cleared the subscription, so the graph runs again to renew it.
        player.TickBehaviors(
            graphs.Battle.Frame, graphs.Battle.Data, graphs.Battle.Random, graphs.Battle.Balancing, graphs.Battle.Board);
        var exception = Assert.Throws<BehaviorException>(() => graphs.Battle.AddUnit(TestBattle.Own, "archer", 0));
        Assert.Contains("endless loop", exception.Message);
    }
}
