namespace Quorvel.Data;

public enum AllianceAdmissionType
{
    /// <summary>Anyone may join.</summary>
    Open = 0,

    /// <summary>Nobody may join or apply.</summary>
    Closed = 1,

    /// <summary>Players apply, and members decide.</summary>
    Request = 2,
}

public enum AllianceApplicationState
{
    None = 0,
    Active = 1,
    Accepted = 2,
    Rejected = 3,
    Canceled = 4,
    Deleted = 5,
}

/// <summary>A group of players on a game server.</summary>
public class AllianceVO
{
    public long AllianceId { get; set; }

    /// <summary>As reported by the server.</summary>
    public int MemberCount { get; set; }

    /// <summary>-1 while alliances are not ranked.</summary>
    public int Rank { get; set; } = -1;

    public AllianceSettingsVO AllianceSettings { get; set; } = new();
    public Dictionary<PlayerId, AllianceApplicationVO> ApplicationsByPlayerId { get; set; } = [];

    /// <summary>Null until the list of members has been loaded.</summary>
    public Dictionary<PlayerId, AllianceMemberVO>? AllianceMemberVos { get; set; }
}

/// <summary>An alliance in the results of a search.</summary>
public sealed class AllianceWithLeaderVO : AllianceVO
{
    public required AllianceMemberVO Leader { get; set; }

    /// <summary>Whether the local player has applied and is waiting for an answer.</summary>
    public bool HasApplied { get; set; }
}

/// <summary>The settings that members can change.</summary>
public sealed class AllianceSettingsVO
{
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";

    /// <summary>The name of a locale; "Unknown" stands for all languages.</summary>
    public string Locale { get; set; } = "";

    public int IconId { get; set; }
    public int CrestId { get; set; }
    public AllianceAdmissionType AdmissionType { get; set; }
}

public sealed class AllianceMemberVO
{
    public required PlayerInfoVO PlayerInfoVO { get; set; }
    public required AllianceMemberRoleDefinition RoleDefinition { get; set; }
    public long Points { get; set; }
    public DateTime JoinedAt { get; set; }
    public DateTime LastSeenOnline { get; set; }

    public bool IsAllowed(string allianceAction) => RoleDefinition.Permissions.Contains(allianceAction);
}

public sealed class AllianceApplicationVO
{
    public long AllianceId { get; set; }
    public required PlayerInfoVO PlayerInfo { get; set; }
    public AllianceApplicationState ApplicationState { get; set; }
}
