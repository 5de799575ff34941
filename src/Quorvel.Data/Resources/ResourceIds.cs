namespace Quorvel.Data;

/// <summary>The few resources that rules know by name; all others only the game design names.</summary>
public static class ResourceIds
{
    /// <summary>The currency that can stand in for others.</summary>
    public const string Premium = "premium";

    /// <summary>Pays for the upgrades of units.</summary>
    public const string Gold = "gold";

    /// <summary>Won and lost in duels.</summary>
    public const string Trophies = "trophies";

    /// <summary>Won against the pests.</summary>
    public const string PveTokens = "pve_tokens";

    /// <summary>Won in every battle, until the season ends.</summary>
    public const string SeasonPassTokens = "season_pass_tokens";

    /// <summary>Brewed into spells.</summary>
    public const string Elixir = "elixir";
}
