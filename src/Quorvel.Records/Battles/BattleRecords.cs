using Quorvel.Data;

namespace Quorvel.Records;

public sealed class HandleBattleResultMessage : NakamaMessage
{
    public List<PlayerBattleResult> PlayerBattleResults = [];
    public BattleType BattleType;
}

public sealed class BattleExperienceLevelsDto : NakamaDto
{
    public string? Id;
    public List<BattleExperienceLevelDto> Levels = [];
}

public sealed class BattleExperienceLevelDto : NakamaDto
{
    public int AbsoluteExperience;
}

public sealed class StartBattleMessage : NakamaMessage
{
    public BattleType BattleType;
}

public sealed class GetBattleOpponentRequest : NakamaRequest
{
    public string? Id;
}

public sealed class GetBattleOpponentResponse : NakamaResponse
{
    public string? Id;
    public string? Username;
    public string? DisplayName;
    public int PortraitId;
    public long MatchesWon;
    public long PvpMatchesPlayed;
    public long Trophies;
    public float CriticalDamageAmount;
    public CurrentUnitsDto? UnitLoadout;
    public CurrentSpellsDto? SpellLoadout;
}
