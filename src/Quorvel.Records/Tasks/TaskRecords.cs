using Quorvel.Data;
using Quorvel.Data.Tasks;

namespace Quorvel.Records;

public sealed class QuestlineDefinitionDto : NakamaDto
{
    public string? Id;
    public int Order;
    public List<QuestTaskDefinitionDto> Tasks = [];
    public List<PackedDto> Rewards = [];
}

public sealed class QuestTaskDefinitionDto : NakamaDto
{
    public PackedDto? Task;
    public List<PackedDto> Rewards = [];
}

public sealed class QuestlineDto : NakamaDto
{
    public long Id;
    public string? DefinitionId;
    public QuestlineState State;
    public Dictionary<string, TaskProgressEntryDto> Progress = [];
    public DateTime LastUpdated;
    public DateTime AcceptedAt;
}

public sealed class QuestlinesDto : NakamaDto
{
    public List<QuestlineDto> Questlines = [];
}

public sealed class CompleteQuestlineMessage : NakamaMessage
{
    public string? Id;
    public DateTime CompletedAt;
}

public sealed class CollectQuestMessage : NakamaMessage
{
    public string? Id;
    public DateTime CompletedAt;
}

public sealed class CollectResourceTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
    public string? ResourceDefinitionId;
    public string? ResourceType;
}

public sealed class HaveResourceTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
    public string? ResourceDefinitionId;
    public string? ResourceType;
}

public sealed class HaveManaTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
    public long TargetMana;
}

public sealed class CollectManaTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
}

public sealed class SolveQuestsTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
}

public sealed class UpgradeRoomTaskDto : NakamaDto
{
    public string? Id;
    public int TargetLevel;
    public string? RoomDefinitionId;
    public long Amount;
}

public sealed class DealDamageToMonsterTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
    public string? Definition;
    public MonsterCategory Category;
}

public sealed class KillMonstersTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
    public string? Definition;
    public MonsterCategory Category;
}

public sealed class CraftSpellTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
    public string? Definition;
}

public sealed class UsePowerUpTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
    public string? Definition;
}

public sealed class UseSpellTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
    public string? Definition;
}

public sealed class ReachCriticalDamageTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
}

public sealed class WinBattleWithUnitTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
    public string? UnitDefinitionId;
}

public sealed class WinBattleTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
}

public sealed class WinFrenzyModeTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
}

public sealed class UpgradeUnitsToLevelTaskDto : NakamaDto
{
    public string? Id;
    public int CardLevel;
    public long Amount;
    public string? UnitDefinitionId;
}

public sealed class MergeUnitsTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
    public string? Definition;
}

public sealed class PlayBattleWithUnitTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
    public string? UnitDefinitionId;
}

public sealed class PlayUnitsWithMergeRankTaskDto : NakamaDto
{
    public string? Id;
    public int MergeRank;
    public long Amount;
    public long UnitAmount;
}

public sealed class OpenChestsTaskDto : NakamaDto
{
    public string? Id;
    public long Amount;
}

public sealed class ReachManaPowerUpLevelTaskDto : NakamaDto
{
    public string? Id;
    public int ManaPowerUpLevel;
    public long Amount;
    public long UnitAmount;
}

public sealed class FinishTutorialTaskDto : NakamaDto
{
    public string? Id;
    public string? TutorialKey;
}

public sealed class PoolTaskListDto : NakamaDto
{
    public List<PoolTaskDto> PoolTasks = [];
}

public sealed class PoolTaskDto : NakamaDto
{
    public int PlayerId;
    public Dictionary<string, TaskProgressEntryDto> Progress = [];
    public PoolType PoolType;
    public string? TaskPoolEntryDefinitionId;
    public bool IsPremium;
}

public sealed class TaskPoolEntryDefinitionDto : NakamaDto
{
    public string? Id;
    public string? PoolId;
    public long TrophiesMin;
    public long TrophiesMax;
    public PackedDto? TaskDefinition;
    public List<PackedDto> Rewards = [];
}

public sealed class CollectTaskMessage : NakamaMessage
{
    public string? Id;
    public DateTime CompletedAt;
}

public sealed class TaskProgressEntryDto : NakamaDto
{
    public long ProgressValue;
    public TaskState State;
}
