namespace Quorvel.Data;

public static class LadderIds
{
    public const string Arena = "arena_ladder";
    public const string Pve = "pve_ladder";
    public const string SeasonPassFree = "season_pass_ladder_free";
    public const string SeasonPassPremium = "season_pass_ladder_premium";
}
