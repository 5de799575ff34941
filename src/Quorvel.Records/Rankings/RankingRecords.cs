using Quorvel.Data;

namespace Quorvel.Records;

public sealed class PlayerRankDto : NakamaDto
{
    public string? PlayerId;
    public string? Name;
    public int PortraitId;
    public string? AllianceName;
    public int Rank;
    public long Score;
}

public sealed class PlayerRanksDto : NakamaDto
{
    public List<PlayerRankDto> Top100 = [];
    public PlayerRankDto? PlayerPosition;
    public DateTime NextCalculationAt;
    public RankingType RankingType;
}
