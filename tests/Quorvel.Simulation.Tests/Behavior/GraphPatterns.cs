namespace Quorvel.Simulation.Tests;

/// <summary>The typical graphs of the game's content.</summary>
static class GraphPatterns
{
    /// <summary>A monster that gives mana and sends another one to the opponent when it dies, and takes hearts at the end of its path. Must be passive.</summary>
    public const string Monster = """
        1 Start; 2 IsDead; 3 OnTargetReached; 4 EntityData; 5 IfCondition; 6 AddModifier{Target Other, ModifierTag Mana};
        7 PlayerEntity; 8 MathOperation; 9 BalancingValue{Source GameDesign, GameDesignDefinitionType Waves, ValueName baseMana};
        10 BalancingValue{ValueName manaFactor}; 11 IfCondition; 12 RegisterMonsterForSpawn; 13 PlayerEntity{PlayerType Other};
        14 Value{Type Boolean}; 15 Destroy; 16 RemoveBehavior; 17 IfCondition; 18 GetHealth;
        19 CompareValues{ComparisonType Greater}; 20 Value; 21 ApplyDamage; 22 BalancingValue{ValueName heart_damage};
        1:0>2:0, 1:0>3:0, 2:0>5:0, 4:27>5:16, 5:0>6:0, 7:3>6:3, 9:12>8:37, 10:12>8:38, 8:33>6:12, 2:0>11:0, 4:26>11:16,
        11:0>12:0, 13:3>12:46, 14:12>12:26, 2:0>15:0, 15:0>16:0, 3:0>17:0, 18:12>19:72, 20:12>19:73, 19:16>17:16, 17:0>21:0,
        7:3>21:3, 22:12>21:62, 21:0>15:0
        """;

    /// <summary>A unit that shoots "arrow" at the monster that is nearest to the end of its path.</summary>
    public const string Shooter = """
        1 Start; 2 Attack; 3 GetTargets{EntityType Monster}; 4 PathPositionFilter; 5 SpawnProjectile; 6 CreateProjectile;
        7 Value{Type String, ValueString arrow}; 8 Value{ValueFix 0.125}; 9 Delay{DelayType Ticks};
        10 Value{Type Integer, ValueInt 1};
        1:0>2:0, 4:10>3:10, 3:4>2:4, 2:0>5:0, 2:4>5:4, 6:59>5:59, 7:12>6:7, 8:12>6:58, 5:0>9:0, 10:12>9:15, 9:0>2:0
        """;

    /// <summary>A projectile that damages its target.</summary>
    public const string Hit = """
        1 Start; 2 OnTargetReached; 3 ApplyDamage; 4 GetAttackDamage{Source Other}; 5 EntityData;
        6 GetEntity{EntityType Monster}; 7 EntityData{Source Entity}; 8 Destroy;
        1:0>2:0, 2:0>3:0, 5:5>4:5, 4:12>3:62, 7:76>6:6, 6:3>3:3, 3:0>8:0
        """;

    /// <summary>Like <see cref="Hit"/>, but also deals 4 damage to all other monsters within a distance of 1. Does nothing if the target is gone.</summary>
    public const string Splash = """
        1 Start; 2 OnTargetReached; 3 ApplyDamage; 4 GetAttackDamage{Source Other}; 5 EntityData;
        6 GetEntity{EntityType Monster}; 7 EntityData{Source Entity}; 8 Destroy; 9 DoesEntityExist; 10 ApplyDamage;
        11 GetTargets{EntityType Monster, RangeFilter false}; 12 RangeFilter; 13 Value{ValueFix 1}; 14 ExcludeEntityFilter;
        15 Value{ValueFix 4};
        1:0>2:0, 2:0>9:0, 6:3>9:3, 9:0>3:0, 9:1>8:0, 5:5>4:5, 4:12>3:62, 7:76>6:6, 6:3>3:3, 3:0>10:0, 11:4>10:4, 12:10>11:10,
        14:10>12:10, 6:3>14:57, 6:3>12:3, 13:12>12:12, 15:12>10:62, 10:0>8:0
        """;

    /// <summary>Slows its host by half for a second, then removes itself. Must be passive, so that it also ends on a stunned host.</summary>
    public const string TimedEffect = """
        1 Start; 2 AddModifier{Target Self, ModifierTag Slow, replaceExisting true}; 3 Value{Type String, ValueString chill};
        4 Value{ValueFix 0.5}; 5 Delay; 6 Value{ValueFix 1}; 7 RemoveModifier{ModifierTag Slow}; 8 RemoveBehavior;
        1:0>2:0, 3:12>2:11, 4:12>2:12, 2:0>5:0, 6:12>5:15, 5:0>7:0, 3:12>7:11, 7:0>8:0
        """;

    /// <summary>A power-up on a player that raises the attack speed of all own units, including later ones, according to its level.</summary>
    public const string StandingOrder = """
        1 Start; 2 AddModifier{Target Other, ModifierTag AttackSpeed}; 3 GetTargets{EntityType Unit};
        4 ModifierFilter{ModifierTag AttackSpeed}; 5 Value{Type String, ValueString haste};
        6 BalancingValue{Source GameDesign, ValueName attack_speed_buff, DefinitionIdName haste}; 7 Delay{DelayType Ticks};
        8 Value{Type Integer, ValueInt 10}; 9 OnPowerUpLevelChanged{PowerUpDefinitionId haste};
        10 RemoveModifier{ModifierTag AttackSpeed}; 11 GetTargets{EntityType Unit};
        1:0>2:0, 3:4>2:4, 4:10>3:10, 5:12>4:11, 5:12>2:11, 6:12>2:12, 2:0>7:0, 8:12>7:15, 7:0>2:0, 1:0>9:0, 9:0>10:0, 11:4>10:4,
        5:12>10:11
        """;
}
