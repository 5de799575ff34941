using Quorvel.Data;

namespace Quorvel.Records;

public enum AnnouncementType
{
    Event = 0,
    Info = 1,
}

/// <summary>The resources that a cheat can grant.</summary>
public enum CheatResourceKey
{
    All = 0,
    BuildingPieces = 1,
    EvolutionTokens = 2,
    Blueprints = 3,
}

/// <summary>Feature flags that a server can set. Their numbers are irrelevant, as flags are stored and compared by name.</summary>
public enum FeatureFlags
{
    ProtoDefaultFeatureflags = 0,
    ActionTimeValidation = 1424196380,
    Backendtranslations = 960442282,
    Crmpush = 1754373592,
    ChangeEmail = 10830420,
    Registeraccount = 1870738934,
    Removeusername = 189440346,
    Videoads = 1934016085,
}

public sealed class CheatResponse : NakamaResponse
{
    public List<CheatDto> Cheats = [];
}

public sealed class CheatDto : NakamaDto
{
    public string? Type;
    public string? Description;
    public List<CheatParamDto> Parameters = [];
}

public sealed class CheatParamDto : NakamaDto
{
    public string? Key;
    public string? Value;
    public List<string> ValidValues = [];
}

public sealed class WrappedResponse : NakamaResponse
{
    public List<PackedDto> Content = [];
    public ErrorType Error;
    public string? ErrorMessage;
    public string? StackTrace;
}

public sealed class VoidResponse : NakamaResponse;

public sealed class GameSpeedResponse : NakamaResponse
{
    public int GameSpeed;
}

public sealed class FeatureFlagsResponse : NakamaResponse
{
    public Dictionary<string, bool> Features = [];
}

public sealed class ServerMessageResponse : NakamaResponse
{
    public string? Message;
    public bool ShowToPlayer;
}

public sealed class ClientReloadPush : NakamaMessage
{
    public string? Message;
    public int MaxDelay;
    public bool ClearGdCache;
    public bool ClearLocaCache;
}

public sealed class ListScenarioScriptsResponse : NakamaResponse
{
    public List<string> Scripts = [];
}

public sealed class SocketLoginResponse : NakamaResponse
{
    public string? Url;
    public string? Token;
}

public sealed class SocketServerPing : NakamaMessage
{
    public string? Message;
}

public sealed class StartupRequest : NakamaRequest;

public sealed class StartupResponse : NakamaResponse
{
    public string? ServerVersion;
    public DateTime ServerTime;
}

public sealed class SetExpansionRights : NakamaMessage
{
    public long CityId;
    public ExpansionRightsDto? ExpansionRights;
}

public sealed class ExpansionRightsDto : NakamaDto
{
    public int Premium;
    public int Regular;
}

public sealed class AnnouncementDto : NakamaDto
{
    public long Id;
    public string? Header;
    public string? Body;
    public string? AssetId;
    public string? ButtonText;
    public string? ButtonLink;
    public DateTime AnnouncedAt;
    public AnnouncementType Type;
    public string? Locale;
    public List<string> Platforms = [];
}

public sealed class AnnouncementDeletionDto : NakamaDto
{
    public long Id;
}

public sealed class SplitwellRequest : NakamaRequest;

public sealed class SplitwellResponse : NakamaResponse
{
    public Dictionary<string, string> AbTests = [];
}

public sealed class CrmPlaceholderDefinitionDto : NakamaDto
{
    public string? Id;
    public string? ExternalProductId;
}

public sealed class CrmTargetCreatedDto : NakamaDto
{
    public string? TargetId;
    public List<string> DisplayPoints = [];
    public List<string> ValidPlatforms = [];
    public List<string> ValidDevices = [];
}
