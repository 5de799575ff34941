using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>A small goal of a battle that pays mana. Two objectives are the same only when they are one object.</summary>
public abstract class BattleObjective
{
    public int RequiredAmount { get; set; } = 1;

    /// <summary>0 for a goal without reward.</summary>
    public int ManaReward { get; set; }
}

/// <summary>Counts one kind of monster, else one category, else all.</summary>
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

/// <summary>Only counts the time in which there are monsters to survive.</summary>
public sealed class SurviveSecondsObjective : BattleObjective;

public sealed class MergeUnitsObjective : BattleObjective;

public sealed class SellUnitsObjective : BattleObjective;
