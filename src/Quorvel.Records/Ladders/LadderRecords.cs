using Quorvel.Data;

namespace Quorvel.Records;

public sealed class LadderDefinitionDto : NakamaDto
{
    public string? Id;
    public string? RequiredResourceType;
    public List<LadderStepDto> Steps = [];
    public TimeSpan Duration;
}

public sealed class LadderStepDto : NakamaDto
{
    public string? Id;
    public long RequiredResourceAmount;
    public List<PackedDto> Rewards = [];
}

public sealed class LadderProgressDto : NakamaDto
{
    public string? LadderId;
    public string? CurrentClaimedStepId;
    public long MaxProgress;
}

public sealed class LadderResourceTraitDto : NakamaDto
{
    public List<string> LadderIds = [];
}

public sealed class ClaimLadderRewardMessage : NakamaMessage
{
    public string? LadderId;
    public string? StepId;
}

public sealed class BuySeasonPassLevelMessage : NakamaMessage
{
    public int Cost;
    public int Levels;
}

public sealed class SeasonPassEventDto : NakamaDto
{
    public string? Season;
    public long SeasonPassIteration;
    public DateTime EndsAt;
}
