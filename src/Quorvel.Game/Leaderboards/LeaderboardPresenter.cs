using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Leaderboards;

/// <summary>Which list the leaderboard shows first.</summary>
public sealed record LeaderBoardUiData(RankingType InitialRankingType) : IUiData<LeaderBoardUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.LeaderboardPanel;
    public static LeaderBoardUiData Sample => new(RankingType.Trophies);
}
