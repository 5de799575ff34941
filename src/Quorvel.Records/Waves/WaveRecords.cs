using Quorvel.Data;

namespace Quorvel.Records;

public sealed class WaveDefinitionDto : NakamaDto
{
    public string? Id;
    public int WaveIndex;
    public int Duration;
    public int BaseMana;
    public int BossBaseHitPoints;
    public List<string> Bosses = [];
    public List<WaveIncrementDto> Increments = [];
    public int FrenzyModeRequiredKills;
}

public sealed class WaveIncrementDto : NakamaDto
{
    public int Increment;
    public string? OriginalSpawnId;
    public int MonsterBaseHitPoints;
    public bool IsFrenzyMode;
}
