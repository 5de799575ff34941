using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Simulation;

namespace Quorvel.Offline;

/// <summary>
/// The player's progress as serialized to disk: the names and the order of the public fields are the file format. A member is null if no feature has ever written it.
/// </summary>
public sealed class OfflineSavegame
{
    public SavedPlayer? player;
    public List<Unit>? units;
    public List<string>? deckUnits;
    public List<Resource>? resources;
    public List<Room>? rooms;
    public List<ActiveProduction>? productions;
    public string? craftingSpellId;
    public List<InventoryItem>? inventory;

    /// <summary>By slot; an empty string stands for an empty slot.</summary>
    public List<string>? spells;

    public LadderProgress? arenaProgress;
    public LadderProgress? pveProgress;
    public LadderProgress? freeSeasonPassProgress;
    public LadderProgress? premiumSeasonPassProgress;
    public List<QuestlineProgress>? questLines;
    public List<PoolTask>? poolTasks;
    public Season? season;
    public List<TutorialKeys>? tutorials;
    public TrophyEvent? trophyEvent;
    public List<VideoPlacementTracker>? videoRewardPlacements;

    /// <summary>A shallow copy is a snapshot, because features replace their members and never modify them.</summary>
    public OfflineSavegame Copy() => (OfflineSavegame)MemberwiseClone();

    public sealed class SavedPlayer
    {
        public string? Username;
        public string? DisplayName;
        public int PortraitId;
        public string? AvatarUrl;
        public string? Location;
        public string? Language;
        public string? Timezone;
        public long RandomSeed;
        public string? KitchenStageId;
        public long MatchesPlayed;
        public long PvPMatchesPlayed;
        public long MatchesWon;
        public long AllMatchesWon;
        public long WinStreak;
        public bool EndOfContentSeen;
        public BattleType LastMatchType;
        public bool IsInvalid;
        public bool EventIntroSeen;
        public long LastSeenSeasonIteration;
    }

    public sealed class Unit
    {
        public string? id;
        public int level;
    }

    public sealed class Resource
    {
        public string? id;
        public long amount;
    }

    public sealed class Room
    {
        public string? id;
        public int level;
    }

    public sealed class InventoryItem
    {
        public string? id;
        public long amount;
    }

    public sealed class ActiveProduction
    {
        public long id;
        public string? sourceId;
        public int sourceSlotIndex;

        /// <summary>Unix seconds.</summary>
        public long startedAtEpoch;

        public double durationSeconds;
    }

    public sealed class LadderProgress
    {
        public long maxAmount;

        /// <summary>Empty before the first claim.</summary>
        public string? lastClaimedStepId;
    }

    public sealed class QuestlineProgress
    {
        public string? id;
        public QuestlineState state;
        public List<TaskProgress>? tasks;
    }

    public sealed class PoolTask
    {
        public string? id;
        public int playerId;
        public PoolType poolType;
        public bool isPremium;
        public List<TaskProgress>? tasks;
    }

    public sealed class TaskProgress
    {
        public string? id;
        public long progress;
        public TaskState state;
    }

    public sealed class Season
    {
        public string? id;
        public long iteration;

        /// <summary>Unix seconds.</summary>
        public long endDateEpoch;
    }

    public sealed class TrophyEvent
    {
        public bool isActive;

        /// <summary>In Unix seconds; 0 without an event.</summary>
        public long endsAtEpoch;

        public long currentProgress;
        public long lastProgress;
        public bool lastRewardClaimed;
    }

    public sealed class VideoPlacementTracker
    {
        public string? Placement;
        public string? DefinitionId;
        public int RewardsClaimed;
        public long ExpirationDateTicks;
    }
}
