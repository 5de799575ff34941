using Quorvel.Data;

namespace Quorvel.Records;

public sealed class TrophyEventDefinitionDto : NakamaDto
{
    public string? Id;
    public long UnlockTrophyAmount;
    public TimeSpan Duration;
    public TimeSpan WaitTime;
    public string? RequiredResourceType;
    public List<RewardTierDto> RewardTiers = [];
}

public sealed class RewardTierDto : NakamaDto
{
    public long RequiredResourceAmount;
    public List<PackedDto> Rewards = [];
}

public sealed class TrophyEventStateDto : NakamaDto
{
    public long CurrentProgress;
    public bool Active;
    public DateTime EndsAt;
    public bool LastRewardClaimed;
    public long LastProgress;
}
