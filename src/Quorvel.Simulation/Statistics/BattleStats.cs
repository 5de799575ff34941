using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

public interface IReadOnlyBattleStats
{
    /// <summary>Throws if the player does not take part in the battle.</summary>
    BattlePlayerStats GetStatsForPlayer(PlayerId playerId);

    IReadOnlyProjectileStats GetProjectileStats();
}

/// <summary>The statistics of a battle, which objectives, quests and the battle's result use.</summary>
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
