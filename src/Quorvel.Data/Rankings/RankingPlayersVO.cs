namespace Quorvel.Data;

public enum RankingType
{
    Trophies = 0,
    CriticalDamage = 1,
}

/// <summary>An entry of a leaderboard.</summary>
public sealed class RankingPlayerVO
{
    /// <summary>-1 while the entry is not ranked.</summary>
    public long Rank { get; set; }

    /// <summary>Trophies, or critical damage in percent.</summary>
    public long Score { get; set; }

    public PlayerId PlayerId { get; set; }
    public string PlayerName { get; set; } = "";
    public string AllianceName { get; set; } = "";
    public int PortraitId { get; set; }
}

/// <summary>A leaderboard.</summary>
public sealed class RankingPlayersVO
{
    public RankingType RankingType { get; set; }

    /// <summary>The local player's entry, whatever its rank.</summary>
    public RankingPlayerVO? PlayerPosition { get; set; }

    public List<RankingPlayerVO> Top100 { get; set; } = [];
    public DateTime ValidUntil { get; set; }
}
