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

/// <summary>A task that can be drawn from one of the pools, which are refilled regularly.</summary>
public sealed class TaskPoolEntryDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    /// <summary>The name of the pool that contains it.</summary>
    public string Pool { get; private set; } = "";

    public long TrophiesMin { get; private set; }
    public long TrophiesMax { get; private set; }

    /// <summary>Null until the entry's own record has been loaded, or if the record's type of task is unknown.</summary>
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
