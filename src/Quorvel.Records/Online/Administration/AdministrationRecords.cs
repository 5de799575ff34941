using Quorvel.Data;
using Quorvel.Data.Tasks;

namespace Quorvel.Records;

public enum BackgroundJobState
{
    AdminBackgroundJobServerStateDtoActive = 0,
    AdminBackgroundJobServerStateDtoSuccess = 1,
    AdminBackgroundJobServerStateDtoFail = 2,
}

public sealed class AllianceChangeSettingsAdminMessage : NakamaMessage
{
    public long AllianceId;
    public string? Name;
    public string? Description;
}

public sealed class AllianceMemberRoleAdminMessage : NakamaMessage
{
    public long AllianceId;
    public int PlayerId;
    public string? Role;
}

public sealed class AllianceAdminMembersResponse : NakamaResponse
{
    public long AllianceId;
    public List<AllianceAdminMemberDto> Members = [];
}

public sealed class AllianceAdminMemberDto : NakamaDto
{
    public int PlayerId;
    public string? Role;
    public string? Name;
    public string? Nickname;
    public DateTime JoinedAt;
}

public sealed class AdminSearchAllianceResponse : NakamaResponse
{
    public List<AllianceDto> Alliances = [];
    public long TotalElements;
}

public sealed class AdminListBackgroundJobsResponse : NakamaResponse
{
    public List<AdminBackgroundJobDto> Jobs = [];
}

public sealed class AdminBackgroundJobDto : NakamaDto
{
    public string? JobName;
    public List<AdminBackgroundJobServerStateDto> States = [];
}

public sealed class AdminBackgroundJobServerStateDto : NakamaDto
{
    public string? Server;
    public BackgroundJobState State;
    public DateTime LastStarted;
    public TimeSpan LastDuration;
}

public sealed class AdminQuestlinesResponse : NakamaResponse
{
    public List<AdminQuestlineDto> Questlines = [];
    public int TotalAmount;
}

public sealed class AdminQuestsResponse : NakamaResponse
{
    public List<AdminQuestDto> Quests = [];
    public string? QuestlineName;
    public string? StartText;
    public string? FinishText;
}

public sealed class AdminQuestlineDto : NakamaDto
{
    public long Id;
    public string? DefinitionId;
    public string? Title;
    public string? Age;
    public int Order;
    public string? Group;
    public List<string> TriggerConditions = [];
    public List<string> Rewards = [];
    public QuestlineState State;
    public int CurrentProgress;
    public int MaxProgress;
    public DateTime AcceptedAt;
    public DateTime CompletedAt;
}

public sealed class AdminQuestDto : NakamaDto
{
    public string? DefinitionId;
    public int Order;
    public string? QuestGiver;
    public bool IsOrCondition;
    public List<AdminQuestTaskDto> Tasks = [];
    public List<string> Rewards = [];
    public bool Complete;
    public bool Current;
}

public sealed class AdminQuestTaskDto : NakamaDto
{
    public string? DefinitionId;
    public string? Text;
    public long CurrentProgress;
    public long MaxProgress;
}

public sealed class AdminRecalculateQuestMessage : NakamaMessage
{
    public int PlayerId;
    public string? QuestlineDefinitionId;
    public string? QuestDefinitionId;
}

public sealed class AdminCloseQuestMessage : NakamaMessage
{
    public int PlayerId;
    public string? QuestlineDefinitionId;
    public string? QuestDefinitionId;
}

public sealed class AdminUpdateQuestProgressMessage : NakamaMessage
{
    public int PlayerId;
    public string? QuestlineDefinitionId;
    public string? QuestDefinitionId;
    public List<AdminQuestProgressDto> SetProgress = [];
}

public sealed class AdminQuestProgressDto : NakamaDto
{
    public string? TaskId;
    public long Progress;
}

public sealed class AdminTaskPoolSelectorsDto : NakamaDto
{
    public List<AdminTaskPoolSelectorDto> Selectors = [];
}

public sealed class AdminTaskPoolSelectorDto : NakamaDto
{
    public string? Id;
    public string? Type;
    public int Amount;
    public List<AdminTaskPoolDto> Pools = [];
}

public sealed class AdminTaskPoolDto : NakamaDto
{
    public long Id;
    public string? EntryId;
    public List<string> Rewards = [];
    public bool OrCondition;
    public long TotalProgress;
    public long TotalMaxProgress;
    public List<AdminPoolTaskDto> Tasks = [];
}

public sealed class AdminPoolTaskDto : NakamaDto
{
    public string? TaskId;
    public string? TaskName;
    public string? Text;
    public long Progress;
    public long MaxProgress;
}

public sealed class AdminCompleteTaskPoolMessage : NakamaMessage
{
    public string? EntryId;
    public int PlayerId;
}

public sealed class AdminUpdateTaskPoolProgressMessage : NakamaMessage
{
    public string? EntryId;
    public int PlayerId;
    public List<AdminPoolTaskProgressDto> SetProgress = [];
}

public sealed class AdminPoolTaskProgressDto : NakamaDto
{
    public string? TaskId;
    public long Progress;
}
