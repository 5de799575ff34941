using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

public interface IReadOnlyBattleStats
{
    /// <summary>Fails for a player who does not take part.</summary>
    BattlePlayerStats GetStatsForPlayer(PlayerId playerId);

    IReadOnlyProjectileStats GetProjectileStats();
}

/// <summary>What has been counted in a battle. Objectives, quests and the battle's result read it.</summary>
public sealed class BattleStats : IReadOnlyBattleStats, ICopyable<BattleStats>
{
    readonly Dictionary<PlayerId, BattlePlayerStats> playerStats = [];

    public BattleStats()
    {
    }

    BattleStats(BattleStats source)
    {
        TicksInMonsterPhases = source.TicksInMonsterPhases;
        ProjectileStats = source.ProjectileStats.Copy();
        foreach (var (playerId, stats) in source.playerStats)
            playerStats.Add(playerId, stats.Copy());
    }

    public uint TicksInMonsterPhases { get; set; }
    public ProjectileStats ProjectileStats { get; } = new();

    public void AddPlayerStat(IBalancingDataProvider balancingDataProvider, MatchPlayer player) =>
        playerStats.Add(player.Id, new BattlePlayerStats(balancingDataProvider, player.Deck));

    public BattlePlayerStats GetStatsForPlayer(PlayerId playerId) => playerStats.TryGetValue(playerId, out var stats)
        ? stats
        : throw new KeyNotFoundException($"No battle stats for player {playerId} found.");

    public IReadOnlyProjectileStats GetProjectileStats() => ProjectileStats;

    public BattleStats Copy() => new(this);
}
