namespace Quorvel.Data;

/// <summary>The few resources that the code refers to; all others only exist in the game design.</summary>
public static class ResourceIds
{
    /// <summary>The currency that can replace others.</summary>
    public const string Premium = "premium";

    /// <summary>Pays for the upgrades of units.</summary>
    public const string Gold = "gold";

    /// <summary>Won and lost in duels.</summary>
    public const string Trophies = "trophies";

    /// <summary>Won in battles against monsters.</summary>
    public const string PveTokens = "pve_tokens";

    /// <summary>Won in every battle, until the season ends.</summary>
    public const string SeasonPassTokens = "season_pass_tokens";

    /// <summary>Used to brew spells.</summary>
    public const string Elixir = "elixir";
}
