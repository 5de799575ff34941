using Quorvel.Data;

namespace Quorvel.Records;

public static class RankingConverterService
{
    public static RankingPlayersVO Convert(PlayerRanksDto record) => new()
    {
        RankingType = record.RankingType,
        PlayerPosition = record.PlayerPosition is { } own ? ConvertRankingEntry(own) : null,
        Top100 = [.. record.Top100.Select(ConvertRankingEntry).OrderByDescending(entry => entry.Rank)],
        ValidUntil = record.NextCalculationAt,
    };

    public static RankingPlayerVO ConvertRankingEntry(PlayerRankDto record) => new()
    {
        Rank = record.Rank,
        Score = record.Score,
        PlayerId = new PlayerId(record.PlayerId!),
        PlayerName = record.Name ?? "",
        AllianceName = record.AllianceName ?? "",
        PortraitId = record.PortraitId,
    };
}
