using Quorvel.Data;

namespace Quorvel.Records;

public sealed class StatusIndicatorsDto : NakamaDto
{
    public List<StatusIndicatorDto> Indicators = [];
}

public sealed class StatusIndicatorDto : NakamaDto
{
    public IndicatorContext Context;
    public int Updates;
    public DateTime LastSeen;
    public string? Id;
    public List<string> Parameters = [];
}

public sealed class StatusIndicatorMarkAsSeenMessage : NakamaMessage
{
    public IndicatorContext Context;
    public List<string> Parameters = [];
}
