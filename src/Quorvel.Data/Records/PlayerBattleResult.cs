namespace Quorvel.Data;

public enum BattleResult
{
    Win = 0,
    Loss = 1,
}

/// <summary>The result of a battle for one of its players.</summary>
public sealed class PlayerBattleResult : NakamaMessage
{
    public string? PlayerId;
    public BattleResult BattleResult;
    public Dictionary<string, BattleStats> BattleStats = [];
    public bool Replay;
}

/// <summary>A player's statistics in a battle. String keys are the IDs of definitions.</summary>
public sealed class BattleStats : NakamaMessage
{
    public Dictionary<string, long> DamageToMonsters = [];
    public Dictionary<string, int> KilledMonsters = [];
    public List<string> UsedPowerUps = [];
    public long ManaGained;
    public long ManaSpend;
    public long MaxManaReached;
    public Dictionary<string, int> UsedSpells = [];
    public Dictionary<string, int> SameUnitMerges = [];
    public int TotalMerges;
    public Dictionary<int, int> MaxConcurrentUnitMergeRanks = [];
    public int FrenzyModeWins;
    public Dictionary<string, int> ManaPowerUpLevel = [];
}
