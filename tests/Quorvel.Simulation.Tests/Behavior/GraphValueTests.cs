namespace Quorvel.Simulation.Tests;

/// <summary>The outputs of value and getter nodes. Each case names the port and the type that is read.</summary>
public sealed class GraphValueTests : IDisposable
{
    readonly GraphBattle graphs = new(new TestBattle(useUnitRange: true));

    public void Dispose() => graphs.Dispose();

    [Theory]
    [InlineData("10:33", ValueType.Fix64, "5", """
        10 MathOperation; 11 Value{ValueFix 2.5}; 12 Value{Type Integer, ValueInt 2};
        11:12>10:37, 12:12>10:38
        """)]
    [InlineData("10:33", ValueType.Fix64, "1.25", """
        10 MathOperation{OperationType Division}; 11 Value{ValueFix 2.5}; 12 Value{Type Integer, ValueInt 2};
        11:12>10:37, 12:12>10:38
        """)]
    [InlineData("10:33", ValueType.Fix64, "4.5", """
        10 MathOperation{OperationType Addition}; 11 Value{ValueFix 2.5}; 12 Value{Type Integer, ValueInt 2};
        11:12>10:37, 12:12>10:38
        """)]
    // Halves are rounded to the even number, negative results wrap around for unsigned types, and a missing operand is zero.
    [InlineData("10:33", ValueType.Integer, "2", "10 MathOperation{OperationType Addition}; 11 Value{ValueFix 2.5}; 11:12>10:37")]
    [InlineData("10:33", ValueType.Integer, "-2", "10 MathOperation{OperationType Subtraction}; 11 Value{ValueFix 2.5}; 11:12>10:38")]
    [InlineData("10:33", ValueType.UInt, "4294967295", "10 MathOperation{OperationType Subtraction}; 11 Value{ValueFix 1}; 11:12>10:38")]
    [InlineData("10:33", ValueType.Fix64, "2", """
        10 MathOperation{OperationType Addition, IsSpeed true}; 11 Value{ValueFix 0.5};
        11:12>10:37
        """)]
    [InlineData("10:33", ValueType.UInt, "8", "10 ConvertSecondsToTicks; 11 Value{ValueFix 0.25}; 11:12>10:19")]
    [InlineData("10:33", ValueType.UInt, "22", "10 ConvertSecondsToTicks; 11 Value{ValueFix 0.75}; 11:12>10:19")]
    // If the lower bound of a clamp exceeds the upper one, the result is the upper one.
    [InlineData("10:33", ValueType.Fix64, "3", """
        10 ClampValue; 11 Value{ValueFix 5}; 12 Value{ValueFix 3};
        11:12>10:30, 12:12>10:31, 11:12>10:12
        """)]
    [InlineData("10:16", ValueType.Boolean, "True", """
        10 CompareValues{Type UInt}; 11 Value{Type UInt}; 12 Value{Type UInt, ValueUInt 4294967295};
        11:12>10:72, 12:12>10:73
        """)]
    [InlineData("10:16", ValueType.Boolean, "True", """
        10 CompareValues{Type String, ComparisonType Equal}; 11 Value{Type String, ValueString x};
        11:12>10:72, 11:12>10:73
        """)]
    [InlineData("10:36", ValueType.Boolean, "True", "10 InvertValue; 11 IsBossPhase; 11:16>10:35")]
    // The input that is not chosen may be unlinked.
    [InlineData("10:12", ValueType.Integer, "7", """
        10 ValueChoice{Type Integer}; 11 Value{Type Boolean}; 12 Value{Type Integer, ValueInt 7};
        11:12>10:16, 12:12>10:40
        """)]
    [InlineData("10:65", ValueType.String, "-12", "10 GetStringFromInt; 11 Value{Type Integer, ValueInt -12}; 11:12>10:64")]
    // Balancing values of the unit itself. The parameter replaces the placeholder in the name.
    [InlineData("10:12", ValueType.Fix64, "20", "10 BalancingValue{ValueName damage}")]
    [InlineData("10:12", ValueType.Fix64, "20", "10 BalancingValue{ValueName dam{0}}; 11 Value{Type String, ValueString age}; 11:12>10:32")]
    [InlineData("10:12", ValueType.Fix64, "0.5", "10 BalancingValue{ValueName attack_speed}")]
    [InlineData("10:12", ValueType.Integer, "2", "10 BalancingValue{ValueName attack_speed, IsSpeed true}")]
    // A variable that was never set is zero.
    [InlineData("10:43", ValueType.Integer, "0", """
        10 ReadVariable{Type Integer, Source Player}; 11 Value{Type String, ValueString none};
        11:12>10:41
        """)]
    [InlineData("10:12", ValueType.Fix64, "43", "10 GetAttackDamage")]
    [InlineData("10:12", ValueType.Fix64, "8", "10 GetPathLength; 11 GetRandomPath; 11:75>10:75")]
    [InlineData("10:20", ValueType.UInt, "2", "10 GetCurrentTick")]
    [InlineData("10:16", ValueType.Boolean, "True", """
        10 IsBigTarget; 11 GetTargets{EntityType Monster, PlayerType Other, RangeFilter false};
        11:29>10:3
        """)]
    [InlineData("10:16", ValueType.Boolean, "False", "10 IsPvE")]
    [InlineData("10:16", ValueType.Boolean, "True", "10 IsBossAlive{Player Other}")]
    [InlineData("10:16", ValueType.Boolean, "False", "10 IsBossAlive")]
    public void Value_nodes_output_the_expected_value(string output, ValueType type, string expected, string nodes)
    {
        var mage = graphs.Battle.AddUnit(TestBattle.Own, "mage", 0);
        graphs.Battle.AddMonster(TestBattle.Bot, "boss");
        graphs.Battle.TickEntities();
        mage.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.AttackDamageRelative, 1));
        mage.AddModifier(new ValueModifier<Fix64>(0, EntityId.Invalid, ModifierTag.AttackDamageAbsolute, 3));
        graphs.Battle.TickEntities();
        Assert.Equal(expected, graphs.Evaluate(mage, output, type, nodes));
    }

    /// <summary>The results of comparing 1 with 0, 1 and 2.</summary>
    [Theory]
    [InlineData("Equal", "False True False")]
    [InlineData("Unequal", "True False True")]
    [InlineData("Less", "False False True")]
    [InlineData("EqualOrLess", "False True True")]
    [InlineData("Greater", "True False False")]
    [InlineData("EqualOrGreater", "True True False")]
    public void CompareValues_supports_every_comparison(string comparison, string expected)
    {
        var host = graphs.Battle.AddUnit(TestBattle.Own, "archer", 0);
        Assert.Equal(expected, string.Join(' ', Enumerable.Range(0, 3).Select(other => graphs.Evaluate(host, "10:16", ValueType.Boolean, $$"""
            10 CompareValues{ComparisonType {{comparison}}}; 11 Value{ValueFix 1}; 12 Value{ValueFix {{other}}};
            11:12>10:72, 12:12>10:73
            """))));
    }

    /// <summary>Four monsters are on the player's path beside five units. Their ids start at 4, after those of the players and heroes.</summary>
    [Theory]
    [InlineData("4 5 6 7", "20 GetTargets{EntityType Monster, RangeFilter false}; 20:4")]
    // The archer in the first slot has a range of 4, and the path is at a distance of 3.
    [InlineData("4 5", "20 GetTargets{EntityType Monster}; 20:4")]
    [InlineData("13", "20 GetTargets{EntityType Unit, PlayerType Other}; 20:4")]
    [InlineData("7", """
        20 GetTargets{EntityType Monster, RangeFilter false}; 21 PathPositionFilter{PositionOption First};
        21:10>20:10, 20:4
        """)]
    [InlineData("4", "20 GetTargets{EntityType Monster, RangeFilter false}; 21 PathPositionFilter{PositionOption Last}; 21:10>20:10, 20:4")]
    [InlineData("6", "20 GetTargets{EntityType Monster, RangeFilter false}; 21 HealthFilter{Extremity Max}; 21:10>20:10, 20:4")]
    [InlineData("5", "20 GetTargets{EntityType Monster, RangeFilter false}; 21 HealthFilter{Extremity Min}; 21:10>20:10, 20:4")]
    [InlineData("7", "20 GetTargets{EntityType Monster, RangeFilter false}; 21 AgeFilter{Extremity Min}; 21:10>20:10, 20:4")]
    [InlineData("6", """
        20 GetTargets{EntityType Monster, RangeFilter false}; 21 MonsterCategoryFilter{MonsterCategory Boss};
        21:10>20:10, 20:4
        """)]
    [InlineData("9 11", "20 GetTargets{EntityType Unit}; 21 MergeRankFilter{Extremity Max}; 21:10>20:10, 20:4")]
    [InlineData("9 10", "20 GetTargets{EntityType Unit}; 21 UnitNeighborFilter; 21:10>20:10, 20:4")]
    // The farthest filter is applied first: the result is the strongest regular monster, and not the strongest monster if it is regular.
    [InlineData("7", """
        20 GetTargets{EntityType Monster, RangeFilter false}; 21 HealthFilter{Extremity Max};
        22 MonsterCategoryFilter{MonsterCategory Regular};
        22:10>21:10, 21:10>20:10, 20:4
        """)]
    [InlineData("", "20 GetTargets{EntityType Unit}; 21 HealthFilter; 21:10>20:10, 20:4")]
    [InlineData("8 9 10 11 12", "20 GetTargets{EntityType Unit}; 21 HealthFilter{ExecuteFallbackBehavior true}; 21:10>20:10, 20:4")]
    [InlineData("4 5", """
        20 GetTargets{EntityType Monster, RangeFilter false}; 21 RangeFilter;
        22 GetTargets{EntityType Monster, RangeFilter false}; 23 Value{ValueFix 2};
        22:29>21:3, 23:12>21:12, 21:10>20:10, 20:4
        """)]
    [InlineData("5", """
        20 GetEntity; 21 GetEntityId; 22 GetAdjacentTargetOnPath{EntityType Monster, Direction After};
        23 GetTargets{EntityType Monster, RangeFilter false};
        23:29>22:3, 22:3>21:3, 21:6>20:6, 20:4
        """)]
    [InlineData("11", """
        20 GetTargets{EntityType Unit}; 21 DefinitionIdFilter; 22 Value{Type String, ValueString mage};
        22:12>21:56, 21:10>20:10, 20:4
        """)]
    [InlineData("8 9 10 12", """
        20 GetTargets{EntityType Unit}; 21 BehaviorFilter{FilterType NoneOf}; 22 Value{Type String, ValueString mage};
        22:12>21:7, 21:10>20:10, 20:4
        """)]
    // The archer targets the boss.
    [InlineData("4 5 7", """
        20 GetTargets{EntityType Monster, RangeFilter false}; 21 TargetFilter{FilterType NoneOf}; 22 GetTargets{EntityType Unit};
        23 Value{Type String, ValueString archer};
        22:4>21:14, 23:12>21:25, 21:10>20:10, 20:4
        """)]
    [InlineData("4 5 6 7", """
        20 GetEntitiesFromIds; 21 GetEntityIds; 22 GetTargets{EntityType Monster, RangeFilter false};
        22:4>21:4, 21:74>20:74, 20:4
        """)]
    // Only archers in orthogonally adjacent slots are connected.
    [InlineData("10 9", "20 GetConnectedUnits; 20:55")]
    public void Entity_nodes_output_the_expected_entities(string expected, string nodes)
    {
        var battle = graphs.Battle;
        battle.AddUnit("archer", damage: 10, attackSpeed: 1, ("attack_range", 4));
        battle.AddMonster(TestBattle.Own, health: 50, position: 0);
        battle.AddMonster(TestBattle.Own, health: 20, position: 0.25f);
        var boss = battle.AddMonster(TestBattle.Own, "boss", health: 90, position: 0.5f);
        battle.AddMonster(TestBattle.Own, health: 60, position: 0.75f);
        var archer = battle.AddUnit(TestBattle.Own, "archer", 0);
        archer.AttackTarget = boss.EntityId;
        battle.AddUnit(TestBattle.Own, "archer", 1, mergeRank: 2);
        battle.AddUnit(TestBattle.Own, "archer", 3);
        battle.AddUnit(TestBattle.Own, "mage", 4, mergeRank: 2);
        battle.AddUnit(TestBattle.Own, "archer", 8);
        battle.AddUnit(TestBattle.Bot, "archer", 0);

        var split = nodes.LastIndexOfAny([';', ',']);
        var output = nodes[(split + 1)..].Trim();
        Assert.Equal(expected, graphs.Evaluate(
            archer, "30:74", ValueType.EntityIdList, $"30 GetEntityIds; {output}>30:4; {nodes[..split]}"));
    }

    /// <summary>Draws from five monsters, by number or by fraction.</summary>
    [Theory]
    [InlineData("RandomFilter; 22 Value{Type Integer, ValueInt 0}", 0)]
    [InlineData("RandomFilter; 22 Value{Type Integer, ValueInt 1}", 1)]
    [InlineData("RandomFilter; 22 Value{Type Integer, ValueInt 4}", 4)]
    [InlineData("RandomFilter; 22 Value{Type Integer, ValueInt 9}", 5)]
    [InlineData("RandomFilter{ValueMode Relative}; 22 Value{ValueFix 0.5}", 3)]
    public void RandomFilter_draws_different_entities_and_reaches_all_of_them(string filter, int expected)
    {
        for (var i = 0; i < 5; i++)
            graphs.Battle.AddMonster(TestBattle.Own);
        var draws = Enumerable.Range(0, 20).Select(_ => graphs.Evaluate(graphs.Battle.GetPlayer(TestBattle.Own), "30:74", ValueType.EntityIdList, $$"""
            30 GetEntityIds; 20 GetTargets{EntityType Monster}; 21 {{filter}}; 22:12>21:13, 21:10>20:10, 20:4>30:4
            """).Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToList();
        Assert.All(draws, drawn => Assert.Equal(expected, drawn.Distinct().Count()));
        Assert.Equal(expected == 0 ? 0 : 5, draws.SelectMany(drawn => drawn).Distinct().Count());
    }

    [Fact]
    public void Random_gives_the_same_number_within_a_tick()
    {
        var archer = graphs.Battle.AddUnit(TestBattle.Own, "archer", 0);
        const string Draw = """
            10 MathOperation{OperationType Subtraction}; 11 Random; 12 Random; 13 Value{Type Integer, ValueInt 1000000};
            13:12>11:31, 13:12>12:31, 11:12>10:37, 12:12>10:38
            """;
        Assert.Equal("0", graphs.Evaluate(archer, "10:33", ValueType.Integer, Draw));
        var draws = Enumerable.Range(0, 8).Select(_ => graphs.Evaluate(archer, "10:12", ValueType.Integer, "10 Random"));
        Assert.Equal(8, draws.Distinct().Count());
    }
}
