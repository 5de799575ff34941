using Quorvel.Data;

namespace Quorvel.Records;

public sealed class AllianceConfigurationDefinitionDto : NakamaDto
{
    public string? DefinitionId;
    public int MaxMembersCount;
    public List<ResourceDto> Cost = [];
}

public sealed class SearchAllianceRequest : NakamaRequest
{
    public int PageSize;
    public int PageIndex;
    public string? Search;
    public string? Locale;
    public bool CanJoin;
}

public sealed class SearchAllianceResponse : NakamaResponse
{
    public List<AllianceWithLeaderDto> Alliances = [];
}

public sealed class AllianceDto : NakamaDto
{
    public long AllianceId;
    public int MembersCount;
    public AllianceSettingsDto? Settings;
    public List<AllianceApplicationDto> Applications = [];
}

public sealed class AllianceWithLeaderDto : NakamaDto
{
    public AllianceDto? Alliance;
    public AllianceMemberDto? Leader;
    public bool HasApplied;
}

public sealed class AllianceSettingsDto : NakamaDto
{
    public string? Name;
    public string? Description;
    public string? Locale;
    public AllianceAdmissionType Admission;
    public int IconId;
    public int CrestId;
}

public sealed class AllianceKickMessage : NakamaMessage
{
    public string? TargetPlayerId;
}

public sealed class AllianceChangeRoleMessage : NakamaMessage
{
    public string? TargetPlayerId;
    public string? TargetRoleDefinitionId;
}

public sealed class AllianceChangeSettingsMessage : NakamaMessage
{
    public string? Description;
    public AllianceAdmissionType Admission;
    public string? Locale;
    public string? Name;
    public int IconId;
    public int CrestId;
}

public sealed class AllianceCreateMessage : NakamaMessage
{
    public AllianceChangeSettingsMessage? Settings;
    public DateTime CreatedAt;
}

public sealed class AllianceJoinMessage : NakamaMessage
{
    public long AllianceId;
}

public sealed class AllianceHopMessage : NakamaMessage
{
    public long AllianceId;
}

public sealed class AllianceMembersRequest : NakamaRequest
{
    public long AllianceId;
}

public sealed class AllianceMembersResponse : NakamaResponse
{
    public long AllianceId;
    public List<AllianceMemberDto> Members = [];
}

public sealed class AllianceMemberDto : NakamaDto
{
    public RoleDefinitionDto? Role;
    public long LastSeenOnlineInSeconds;
    public PlayerInfoDto? PlayerProfile;
    public long Points;
    public List<string> TradeOfferResourceIds = [];
    public DateTime JoinedAt;
}

public sealed class AlliancePlayerDto : NakamaDto
{
    public string? PlayerId;
    public string? Name;
}

public sealed class AlliancePush : NakamaMessage
{
    public UUID? Uuid;
    public AllianceDto? Alliance;
}

public sealed class AlliancePlayerAddedPush : NakamaMessage
{
    public long AllianceId;
    public AllianceMemberDto? Member;
}

public sealed class AllianceMemberUpdatedPush : NakamaMessage
{
    public AllianceMemberDto? Member;
}

public sealed class AlliancePlayerRemovedPush : NakamaMessage
{
    public long AllianceId;
    public string? PlayerId;
}

public sealed class AlliancePlayerNotInAlliancePush : NakamaMessage;

public sealed class AllianceAccountPush : NakamaMessage
{
    public long AllianceId;
    public string? PlayerId;
    public RoleDefinitionDto? Role;
}

public sealed class AllianceApplyApplicationMessage : NakamaMessage
{
    public long AllianceId;
    public string? Text;
}

public sealed class AllianceAcceptApplicationMessage : NakamaMessage
{
    public string? TargetPlayerId;
}

public sealed class AllianceRejectApplicationMessage : NakamaMessage
{
    public string? TargetPlayerId;
}

public sealed class AllianceCancelApplicationMessage : NakamaMessage
{
    public long AllianceId;
}

public sealed class AllianceApplicationDto : NakamaDto
{
    public PlayerInfoDto? ApplyingPlayer;
    public string? Text;
}

public sealed class AllianceApplicationPushDto : NakamaDto
{
    public long AllianceId;
    public PlayerInfoDto? ApplyingPlayer;
    public string? Text;
    public AllianceApplicationState State;
}

public sealed class RoleDefinitionDto : NakamaDto
{
    public string? DefinitionId;
    public List<string> Permission = [];
    public RoleDefinitionDto? LowerRank;
}
