using Quorvel.Data;

namespace Quorvel.Records;

public sealed class DynamicLimitDefinitionDto : NakamaDto
{
    public string? DefinitionId;
    public long Max;
    public long Min;
}

public sealed class DynamicLimitDto : NakamaDto
{
    public long Max;
    public long Min;
    public LimitType Type;
}

public sealed class DynamicLimitsDto : NakamaDto
{
    public List<DynamicLimitDto> Limits = [];
}
