namespace Quorvel.Simulation.Tests;

/// <summary>The typical graphs of the game's content, working together.</summary>
public sealed class GraphPatternTests
{
    static readonly PlayerId Own = TestBattle.Own;

    readonly TestBattle battle;

    public GraphPatternTests()
    {
        var wave = new WaveDefinition("1");
        wave.Update(1, 10, 100, [], 0, [], default, 20, false);
        battle = new TestBattle(waves: [wave]);
        battle.State.GetSystemState<WaveSystemState>().CurrentWave = 1;
        battle.Definitions.GetOrCreate<MonsterDefinition>("monster_regular").Update(
            MonsterCategory.Regular, 1, 1, (Fix64)1.5f, 10, new() { ["heart_damage"] = 1 });
        battle.AddGraph("monster_regular", GraphPatterns.Monster, isPassive: true);
        battle.AddGraph("archer", GraphPatterns.Shooter);
        battle.AddGraph("arrow", GraphPatterns.Hit);
    }

    [Fact]
    public void Archer_kills_the_first_monster_and_its_player_gets_mana_once()
    {
        battle.AddUnit(Own, "archer", 0);
        var behind = battle.AddMonster(Own, health: 20, speed: 0.001f);
        var front = battle.AddMonster(Own, health: 20, position: 0.25f, speed: 0.001f);

        // Two arrows with 10 damage are shot in ticks 30 and 60, fly for 8 ticks and hit in the next one.
        Tick(70);
        Assert.Equal(0, (int)front.Health.Value);
        Tick(3);

        Assert.Equal([behind], battle.State.Monsters);
        Assert.Equal(115, battle.GetPlayer(Own).GetMana());
        Assert.Equal(3, battle.GetPlayer(Own).GetHealth());
        Assert.Equal(1, battle.State.BattleStats.GetStatsForPlayer(Own).GetTotalKilledMonsters());
        Assert.Empty(battle.State.ToBeDestroyed);
    }

    [Fact]
    public void Monsters_at_the_end_of_their_path_take_hearts_and_give_no_mana()
    {
        battle.AddMonster(Own, position: 0.9f, speed: 0.05f);
        Tick(5);
        Assert.Empty(battle.State.Monsters);
        Assert.Equal((2, 100), (battle.GetPlayer(Own).GetHealth(), battle.GetPlayer(Own).GetMana()));
    }

    [Fact]
    public void Splash_damages_the_neighbours_but_not_the_target_again()
    {
        battle.AddGraph("arrow", GraphPatterns.Splash);
        battle.AddUnit(Own, "archer", 0);
        var positions = new[] { 0.5f, 0.4f, 0.3f };
        var monsters = positions.Select(position => battle.AddMonster(Own, position: position, speed: 0.0001f)).ToList();
        Tick(41);
        Assert.Equal([90, 96, 100], monsters.Select(monster => (int)monster.Health.Value));
    }

    [Fact]
    public void Puddle_damages_nearby_monsters_on_behalf_of_the_unit_that_created_it()
    {
        battle.AddGraph("arrow", """
            1 Start; 2 OnTargetReached; 3 SpawnPathEffect{DefinitionId puddle}; 4 GetRelativePosition; 5 GetEntity;
            6 EntityData{Source Entity}; 7 Destroy;
            1:0>2:0, 2:0>3:0, 6:76>5:6, 5:3>4:3, 4:8>3:8, 4:75>3:75, 3:0>7:0
            """);
        battle.AddGraph("puddle", """
            1 Start; 2 ApplyDamage{DamageType Poison}; 3 Value{ValueFix 3}; 4 GetTargets{EntityType Monster}; 5 RangeFilter;
            6 Value{ValueFix 1}; 7 Delay{DelayType Ticks}; 8 Value{Type Integer, ValueInt 5}; 9 Destroy;
            1:0>2:0, 3:12>2:62, 4:4>2:4, 5:10>4:10, 6:12>5:12, 2:0>7:0, 8:12>7:15, 7:0>9:0
            """);
        battle.AddUnit(Own, "archer", 0);
        var positions = new[] { 0.5f, 0.4f, 0.3f };
        var monsters = positions.Select(position => battle.AddMonster(Own, position: position, speed: 0.0001f)).ToList();

        Tick(41);
        Assert.Single(battle.State.PathEffects);
        Tick(6);
        Assert.Empty(battle.State.PathEffects);
        Assert.Equal([97, 97, 100], monsters.Select(monster => (int)monster.Health.Value));
        Assert.Equal(6, (int)battle.State.BattleStats.GetStatsForPlayer(Own).GetDamageForUnit("archer"));
    }

    [Fact]
    public void Timed_effect_ends_by_itself()
    {
        battle.AddGraph("chill", GraphPatterns.TimedEffect, isPassive: true);
        var monster = battle.AddMonster(Own);
        monster.AddBehaviors("chill", battle.Data.GetBehaviors("chill"));
        Tick(30);
        Assert.Equal(Fix64.Half, monster.GetModifierValue(ModifierTag.Slow));
        Tick(1);
        Assert.Equal((Fix64.Zero, false), (monster.GetModifierValue(ModifierTag.Slow), monster.HasBehavior("chill")));
    }

    [Fact]
    public void Power_up_affects_every_unit_once_and_follows_its_level()
    {
        battle.Definitions.GetOrCreate<PowerUpDefinition>("haste").Update(0, -1, false, true, [CreateLevel(1, 0.25f), CreateLevel(2, 0.5f)]);
        battle.AddGraph("haste", GraphPatterns.StandingOrder);
        var player = battle.GetPlayer(Own);
        var haste = new PlayerPowerUpInfo("haste", PlayerPowerUpType.PowerUp);
        player.AddActivePowerUp(haste);
        player.AddBehaviors("haste", battle.Data.GetBehaviors("haste"));

        battle.AddUnit(Own, "archer", 0);
        Tick(5);
        battle.AddUnit(Own, "mage", 1);
        Tick(30);
        Assert.All(battle.State.Units, unit => Assert.Equal((Fix64)0.25f, unit.GetModifierValue(ModifierTag.AttackSpeed)));

        player.AddActivePowerUp(haste);
        battle.TickEntities(() => player.RaisePowerUpLevelChanged("haste"));
        Tick(15);
        Assert.All(battle.State.Units, unit => Assert.Equal(Fix64.Half, unit.GetModifierValue(ModifierTag.AttackSpeed)));

        static PowerUpLevel CreateLevel(int level, float buff) => new(level, new() { ["attack_speed_buff"] = (Fix64)buff });
    }

    void Tick(int count)
    {
        for (; count > 0; count--)
            battle.TickEntities();
    }
}
