using Quorvel.Data;

namespace Quorvel.Records;

public enum DeviceType
{
    Android = 0,
    Apple = 1,
    AppleDev = 2,
}

public enum PlayerNameError
{
    TemporaryUnavailable = 0,
    TooShort = 1,
    TooLong = 2,
    Whitespace = 3,
    NotAllowedChars = 4,
    Blacklisted = 5,
    Duplicate = 6,
}

public sealed class PlayerDto : NakamaDto
{
    public string? Id;
    public string? Username;
    public string? DisplayName;
    public PlayerSpecificDto? PlayerSpecific;
    public string? RandomSeed;
    public List<string> FinishedTutorials = [];
    public DateTime RegistrationDate;
    public DateTime LastLogin;
    public int PortraitId;
    public string? KitchenStageId;
    public long MatchesWon;
    public long MatchesPlayed;
    public bool EndOfContentSeen;
    public long WinStreak;
    public long PvpMatchesPlayed;
    public BattleType LastPlayedMatchType;
    public bool IsInvalid;
    public long AllMatchesWon;
    public bool EventIntroSeen;
    public long LastSeenSeasonIteration;
}

public sealed class PlayerInfoDto : NakamaDto
{
    public string? Id;
    public string? Name;
    public int PortraitId;
    public string? Locale;
}

public sealed class PlayerDetailsDto : NakamaDto
{
    public string? Id;
    public string? Name;
    public int PortraitId;
    public long AllianceId;
    public string? AllianceName;
    public int IconId;
    public int CrestId;
}

public sealed class PlayerSpecificDto : NakamaDto
{
    public Dictionary<string, string> Goods = [];
    public List<string> UnlockedGoods = [];
}

public sealed class PlayerInitDefinitionDto : NakamaDto
{
    public string? Id;
}

public sealed class ChangeDisplayNameRequest : NakamaRequest
{
    public string? Id;
    public string? NewName;
    public DateTime ChangedAt;
}

public sealed class ChangePortraitIdMessage : NakamaMessage
{
    public string? Id;
    public int PortraitId;
    public DateTime ChangedAt;
}

public sealed class ChangeLocaleMessage : NakamaMessage
{
    public string? Id;
    public string? Locale;
}

public sealed class UpdateIdfvMessage : NakamaMessage
{
    public string? Idfv;
}

public sealed class ChangeDisplayNameResponse : NakamaResponse
{
    public bool IsValid;
    public List<PlayerNameError> Errors = [];
}

public sealed class RecoverPlayerDto : NakamaDto
{
    public string? Token;
}

public sealed class ResendEmailConfirmationMailResponse : NakamaResponse
{
    public bool Success;
}

public sealed class ChangeKitchenStageMessage : NakamaMessage
{
    public string? Id;
}

public sealed class MarkEndOfContentSeenMessage : NakamaMessage;

public sealed class MarkEventIntroSeenMessage : NakamaMessage
{
    public bool Seen;
}

public sealed class PushNotificationRegistrationMessage : NakamaMessage
{
    public string? ClientId;
    public string? ClientToken;
    public DeviceType DeviceType;
    public string? DeviceName;
    public string? UserAgent;
}

public sealed class RetentionTestInfoDto : NakamaDto
{
    public bool SurveySeen;
    public bool SurveyRewardReceived;
}

public sealed class FinishTutorialMessage : NakamaMessage
{
    public string? TutorialKey;
}

public sealed class ResetTutorialMessage : NakamaMessage
{
    public string? TutorialKey;
}
