namespace Quorvel.Data;

public enum BattleType
{
    UnknownBattleType = 0,
    Pvp = 1,
    Pve = 2,
}

/// <summary>One player's profile and counters.</summary>
public sealed class Player
{
    public PlayerId PlayerId { get; set; }
    public string? Username { get; set; }

    /// <summary>The name that is shown to players.</summary>
    public string? DisplayName { get; set; }

    public int PortraitId { get; set; }
    public string? AvatarUrl { get; set; }
    public string? Location { get; set; }
    public string? Language { get; set; }
    public string? Timezone { get; set; }
    public PlayerSpecific PlayerSpecific { get; set; } = new();
    public long RandomSeed { get; set; }
    public DateTime RegistrationDate { get; set; }
    public DateTime LastLogin { get; set; }
    public string? KitchenStageId { get; set; }
    public long MatchesPlayed { get; set; }
    public long PvPMatchesPlayed { get; set; }

    /// <summary>Battles won against other players.</summary>
    public long MatchesWon { get; set; }

    public long AllMatchesWon { get; set; }
    public long WinStreak { get; set; }
    public bool EndOfContentSeen { get; set; }
    public BattleType LastMatchType { get; set; }
    public bool IsInvalid { get; set; }
    public bool EventIntroSeen { get; set; }
    public long LastSeenSeasonIteration { get; set; }
}

/// <summary>Parts of the game design that are different for each player.</summary>
public sealed class PlayerSpecific
{
    /// <summary>Maps the ID of a placeholder to the resource that it stands for.</summary>
    public Dictionary<string, string> Goods { get; set; } = [];

    public List<string> UnlockedGoods { get; set; } = [];
}

public sealed class PlayerDetailsVO
{
    public PlayerId PlayerId { get; set; }
    public string? Name { get; set; }
    public int PortraitId { get; set; }
    public long AllianceId { get; set; }
    public string? AllianceName { get; set; }
    public int IconId { get; set; }
    public int CrestId { get; set; }
}

public sealed class PlayerInfoVO
{
    public PlayerId PlayerId { get; set; }
    public string? Name { get; set; }
    public int PortraitId { get; set; }
    public string? Locale { get; set; }
}
