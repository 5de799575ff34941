using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>A goal within a battle that can pay mana. Objectives are compared by reference.</summary>
public abstract class BattleObjective
{
    public int RequiredAmount { get; set; } = 1;

    /// <summary>0 if the objective has no reward.</summary>
    public int ManaReward { get; set; }
}

/// <summary>Counts kills of one monster type if its id is set, else of one category, else of all monsters.</summary>
public sealed class KillMonstersObjective : BattleObjective
{
    public string MonsterId { get; set; } = "";
    public MonsterCategory MonsterCategory { get; set; }
}

public sealed class SpawnUnitObjective : BattleObjective
{
    /// <summary>Empty for any unit.</summary>
    public string UnitId { get; set; } = "";
}

/// <summary>Counts the time spent in warm-up, monster and boss phases.</summary>
public sealed class SurviveSecondsObjective : BattleObjective;

public sealed class MergeUnitsObjective : BattleObjective;

public sealed class SellUnitsObjective : BattleObjective;
