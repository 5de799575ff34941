namespace Quorvel.Simulation;

/// <summary>A small goal of a battle that pays mana. Two objectives are the same only when they are one object.</summary>
public abstract class BattleObjective
{
    public int RequiredAmount { get; set; } = 1;
    public int ManaReward { get; set; }
}

/// <summary>Measures how far a player is with an objective.</summary>
public sealed class BattleObjectiveProgressHandler;
