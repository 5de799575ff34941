using Quorvel.Data;

namespace Quorvel.Records;

public sealed class ConstantsDefinitionDto : NakamaDto
{
    public string? Id;
    public PlayerNameConstantsDto? PlayerName;
    public CrmConstantsDefinitionDto? Crm;
}

public sealed class CrmConstantsDefinitionDto : NakamaDto
{
    public TimeSpan PollInterval;
    public TimeSpan MaxContentFetchDelay;
    public TimeSpan MaxInstantContentFetchDelay;
}

public sealed class PlayerNameConstantsDto : NakamaDto
{
    public int MinLength;
    public int MaxLength;
    public string? Pattern;
}

public sealed class GlobalConstantsDefinitionDto : NakamaDto
{
    public string? Id;
    public List<PropertyDto> Properties = [];
}

public sealed class PropertyDto : NakamaDto
{
    public string? Property;
    public float Value;
}

public sealed class GameDesignRequest : NakamaRequest
{
    public string? Checksum;
}

public sealed class GameDesignResponse : NakamaResponse
{
    public string? Checksum;
    public List<PackedDto> Content = [];
}

public sealed class GameDesignFileVersion : NakamaMessage
{
    public string? FileName;
    public DateTime Timestamp;
    public string? Version;
}

public sealed class GameDesignUpdatedPush : NakamaMessage;

public sealed class GameDesignVariableDefinitionDto : NakamaDto
{
    public string? Name;
    public float Value;
}
