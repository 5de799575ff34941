namespace Quorvel.Data.Tasks;

public enum PoolType
{
    Daily = 0,
    Seasonal = 1,
    HiddenLifetimeTasks = 2,
}

public enum TaskDifficulty
{
    None = 0,
    Easy = 1,
    Hard = 2,
}

/// <summary>A task that can turn up in one of the pools that are refilled from time to time.</summary>
public sealed class TaskPoolEntryDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    /// <summary>The name of the pool it belongs to.</summary>
    public string Pool { get; private set; } = "";

    public long TrophiesMin { get; private set; }
    public long TrophiesMax { get; private set; }

    /// <summary>None before the entry's own record arrived, or when the record's kind of task is unknown.</summary>
    public Task? Task { get; private set; }

    public List<IReward> Rewards { get; private set; } = [];
    public TaskDifficulty Difficulty { get; private set; }

    public void Update(string pool, long trophiesMin, long trophiesMax, Task? task, List<IReward> rewards)
    {
        Pool = pool;
        TrophiesMin = trophiesMin;
        TrophiesMax = trophiesMax;
        Task = task;
        Rewards = rewards;
        Difficulty = pool.Contains("easy", StringComparison.OrdinalIgnoreCase) ? TaskDifficulty.Easy : TaskDifficulty.Hard;
    }
}
